#pragma once
#include <functional>
#include <string>
#include <vector>

#include "model/values/SecuredDouble.h"

class ForestData;
class MachineData;

namespace Corvane {

namespace Idle {
class Upgradable;
class World;
}  // namespace Idle

/// Tells those who study how the game is played. Nobody does yet: it only keeps what it is told.
namespace Analytics {

/// `onReady` comes when all who study it are, perhaps on another thread.
void Initialize(const std::function<void()>& onReady);
void OnApplicationPause();
void OnApplicationResume();

void OnBizPointReceived(Idle::World& world, SecuredDouble amount, const std::string& context);
void OnBizPointSpent(Idle::World& world, SecuredDouble amount, const std::string& context);
void OnChopperHired(std::int32_t count);
void OnDiamondReceived(const std::string& context, SecuredDouble amount);
void OnDiamondSpent(SecuredDouble amount, const std::string& context, const std::string& item);
void OnEnterFirstPerson(bool entered);
void OnFactoryUnlocked(int prestigeIndex);
void OnForestUnlocked(const ForestData& forest);
void OnMachineEvolved(const MachineData& machine);
void OnMachineUnlocked(const MachineData& machine);
void OnMachineUpgraded(const MachineData& machine, const Idle::Upgradable& upgradable);
void OnPlanterHired(std::int32_t count);
void OnWorldReady();
/// Over all launches.
float TimePlayedSeconds();

/// One line for each: "FactoryUnlocked 1".
std::vector<std::string>& Reports();

}  // namespace Analytics
}  // namespace Corvane
