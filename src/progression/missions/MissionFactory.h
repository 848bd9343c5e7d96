#pragma once
#include <memory>

class AMission;
class AMissionPlan;
class MissionManager;
namespace Corvane {
class PersistentData;
}

/// Makes missions after their plans. Those in a save know theirs by its id.
namespace MissionFactory {

void WriteTemplate(const MissionManager& manager, Corvane::PersistentData& record, const AMissionPlan& plan);
// Null when there is none.
AMissionPlan* GetTemplate(const MissionManager& manager, const Corvane::PersistentData& record);
std::shared_ptr<AMission> CreateMission(const MissionManager& manager, Corvane::PersistentData& record);
std::shared_ptr<AMission> CreateMission(AMissionPlan& plan);

}  // namespace MissionFactory
