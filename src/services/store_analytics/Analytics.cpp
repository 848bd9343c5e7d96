#include "services/store_analytics/Analytics.h"

#include "app/world/World.h"
#include "engine/object/Static.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Format.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"
#include "outdoor/ForestData.h"

namespace Corvane::Analytics {

std::vector<std::string>& Reports() {
  struct Kept {
    std::vector<std::string> reports;
  };
  return engine::Static<Kept>().reports;
}

void Initialize(const std::function<void()>& onReady) { onReady(); }
void OnApplicationPause() { Reports().push_back("ApplicationPause"); }
void OnApplicationResume() { Reports().push_back("ApplicationResume"); }

void OnBizPointReceived(Idle::World& world, SecuredDouble amount, const std::string& context) {
  if (world.Index() != 0) return;
  Reports().push_back(engine::Format("BizPointReceived {0} {1} {2}", amount, context, world.BizPoint()));
}
void OnDiamondReceived(const std::string& context, SecuredDouble amount) {
  Reports().push_back(engine::Format("DiamondReceived {0} {1}", context, amount));
}
void OnBizPointSpent(Idle::World& world, SecuredDouble amount, const std::string& context) {
  if (world.Index() != 0) return;
  Reports().push_back(engine::Format("BizPointSpent {0} {1} {2}", amount, context, world.BizPoint()));
}
void OnDiamondSpent(SecuredDouble amount, const std::string& context, const std::string& item) {
  Reports().push_back(
      engine::Format("DiamondSpent {0} {1} {2}", amount, context, item.empty() ? "nan" : item));
}
void OnForestUnlocked(const ForestData& forest) {
  Reports().push_back(engine::Format("ForestUnlocked {0}", forest.Index()));
}
void OnMachineEvolved(const MachineData& machine) {
  Reports().push_back(engine::Format("MachineEvolved {0} {1}", machine.Name(), machine.EvolveIndex()));
}
void OnMachineUnlocked(const MachineData& machine) {
  Reports().push_back(engine::Format("MachineUnlocked {0}", machine.Name()));
}
void OnEnterFirstPerson(bool entered) {
  if (entered) Reports().push_back("EnterFirstPerson");
}
void OnFactoryUnlocked(int prestigeIndex) {
  Reports().push_back(engine::Format("FactoryUnlocked {0}", prestigeIndex));
}
void OnMachineUpgraded(const MachineData& machine, const Idle::Upgradable& upgradable) {
  Reports().push_back(engine::Format("MachineUpgraded {0} {1} {2}", machine.Name(), upgradable.ID(),
                                     upgradable.CurrentLevel()));
}
void OnChopperHired(std::int32_t count) { Reports().push_back(engine::Format("ChopperHired {0}", count)); }
void OnPlanterHired(std::int32_t count) { Reports().push_back(engine::Format("PlanterHired {0}", count)); }
void OnWorldReady() { Reports().push_back("WorldReady"); }

float TimePlayedSeconds() { return engine::Preferences::Current().GetFloat("AnalyticsTimePlayed"); }

}  // namespace Corvane::Analytics
