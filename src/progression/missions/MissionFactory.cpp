#include "progression/missions/MissionFactory.h"

#include <algorithm>

#include "engine/reflect/ValueAccess.h"
#include "progression/missions/MissionManager.h"
#include "services/persistence/PersistentData.h"
#include "utility/runtime/Logger.h"

using Corvane::PersistentData;

namespace {

constexpr const char* kTemplate = "templateID";

}  // namespace

void MissionFactory::WriteTemplate(const MissionManager& /*manager*/, PersistentData& record,
                                   const AMissionPlan& plan) {
  record.Set(kTemplate, plan.ID());
}

AMissionPlan* MissionFactory::GetTemplate(const MissionManager& manager, const PersistentData& record) {
  const auto found =
      std::ranges::find(manager.Plans(), record.Get<std::string>(kTemplate), &AMissionPlan::id);
  return found == manager.Plans().end() ? nullptr : found->Get();
}

std::shared_ptr<AMission> MissionFactory::CreateMission(const MissionManager& manager,
                                                        PersistentData& record) {
  AMissionPlan* plan = GetTemplate(manager, record);
  if (!plan) {
    Logger::Error("MissionFactory", "No Template found in data");
    return nullptr;
  }
  const auto mission = CreateMission(*plan);
  if (mission) mission->LoadPersistentData(record);
  return mission;
}

std::shared_ptr<AMission> MissionFactory::CreateMission(AMissionPlan& plan) {
  const engine::Value made = engine::MakeShared(plan.MissionType());
  const auto* object = made.As<std::shared_ptr<engine::Object>>();
  const auto mission = object ? std::dynamic_pointer_cast<AMission>(*object) : nullptr;
  if (mission) {
    mission->Init(&plan);
  } else {
    Logger::Error("MissionFactory", "Missing MissionType");
  }
  return mission;
}
