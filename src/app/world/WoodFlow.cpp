#include "app/world/WoodFlow.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldVisual.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/Upgradable.h"
#include "outdoor/AVehicleGroupData.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/ForestData.h"
#include "outdoor/ForestGroupData.h"
#include "outdoor/ForestTruckGroupData.h"
#include "outdoor/OutdoorManager.h"
#include "outdoor/PlanterGroupData.h"

DESCRIBE(WoodFlow) {}

namespace {

// Of a pile; ./test economy says whether it pays to help those who are found by them.
constexpr double kLittle = 0.15, kSome = 0.3, kMuch = 0.6, kAll = 0.9;

using Piles = std::vector<const IStorageData*>;

double HowFull(const Piles& piles) {
  double count = 0, capacity = 0;
  for (const IStorageData* pile : piles) {
    count += pile->Count();
    capacity += pile->Capacity();
  }
  return capacity > 0 ? count / capacity : 0;
}
WoodFlow::Fullness FullnessOf(const StackStorageGroupData& group) {
  return [pile = group.storageDatas.front().Get()] { return HowFull({pile}); };
}

/// A pile that grows while they sleep says nothing about how quick they are.
bool Sleeps(const AUpgradedManager& worker) {
  const auto* vehicles = dynamic_cast<const AVehicleGroupData*>(&worker);
  return vehicles && !vehicles->CanAutoMove() && vehicles->AwakeEnergy() <= 0;
}

}  // namespace

// ---- its stages

void WoodFlow::OnWorldInit() {
  stages_.clear();
  FollowForests();
  FollowFactory();
}

void WoodFlow::Add(const AUpgradedManager& worker, std::vector<Upgradable*> upgradables, Fullness before,
                   Fullness after) {
  std::erase_if(upgradables, [](const Upgradable* one) { return one->hidden; });
  stages_.push_back({&worker, std::move(upgradables), std::move(before), std::move(after)});
}

void WoodFlow::FollowForests() {
  const OutdoorManager& outdoor = *WorldData()->OutdoorManager();
  const auto& forests = outdoor.ForestGroupData()->ForestDatas();
  const auto grown = [&forests] {
    double trees = 0, places = 0;
    for (const auto& forest : forests) {
      if (!forest->IsActive.Value()) continue;
      trees += forest->TotalMatured();
      places += forest->Capacity();
    }
    return places > 0 ? trees / places : 0;
  };
  const auto felled = [&forests] {
    Piles piles;
    for (const auto& forest : forests) {
      if (forest->IsActive.Value()) piles.push_back(forest->LogStorageDatas().front().Get());
    }
    return HowFull(piles);
  };
  const auto add = [this](const AUpgradedManager& group, Fullness before, Fullness after) {
    Add(group, group.Upgradables(), std::move(before), std::move(after));
    stages_.back().bringsWood = true;
  };
  // Trees are short only once they are too few for the woodcutters.
  add(
      *outdoor.PlanterGroupData(), [grown] { return std::max(0.0, 1 - grown() / kSome); }, felled);
  add(*outdoor.ChopperGroupData(), grown, felled);
  add(*outdoor.ForestTruckGroupData(), felled, FullnessOf(*WorldData()->IndoorManager()->rawStorageGroup));
}

void WoodFlow::FollowFactory() {
  const IndoorManager& indoor = *WorldData()->IndoorManager();
  for (const MachineGroupData* group : indoor.MachineGroupDatas()) {
    for (const auto& machine : group->machineDatas) {
      AddMachine(*machine, *machine->inputStorage);
      stages_.back().bringsWood = group == indoor.preprocessMachineGroup.Get();
    }
  }
  for (const auto& line : indoor.machineChains) {
    // Each machine of a line takes what the one before it has made.
    const IStorageData* before = line->First()->inputStorage.Get();
    for (const auto& machine : line->machineDatas) {
      AddMachine(*machine, *before);
      stages_.back().line = line.Get();
      before = machine->outputStorage.Get();
    }
  }
  const auto peelers = [&indoor] {
    Piles piles;
    for (const auto& machine : indoor.preprocessMachineGroup->machineDatas) {
      if (machine->isUnlocked()) piles.push_back(machine->inputStorage.Get());
    }
    return HowFull(piles);
  };
  const auto packing = [&indoor] {
    return HowFull({indoor.bundleMachineGroup->First()->inputStorage.Get()});
  };
  const auto goods = FullnessOf(*indoor.sellableStorageGroup);
  // However many boards lie there: the lines stand while nobody takes theirs.
  const auto goodsAreFull = [goods] { return goods() > kAll ? 1 : 0; };
  const auto goodsToPack = [goods, &orders = *WorldData()->OrderManager()] {
    return orders.HasProcessingOrder() ? goods() : 0;
  };
  for (const auto& forklifts : indoor.vehicleGroupDatas) {
    switch (forklifts->TargetType()) {
      case NodeTargetType::RawToProcess:
        Add(*forklifts, forklifts->Upgradables(), FullnessOf(*indoor.rawStorageGroup), peelers);
        stages_.back().bringsWood = true;
        break;
      case NodeTargetType::MachineToStorage:
        Add(*forklifts, forklifts->Upgradables(), FullnessOf(*indoor.interimStorageGroup), goodsAreFull);
        break;
      default:
        Add(*forklifts, forklifts->Upgradables(), goodsToPack, packing);
    }
  }
}

void WoodFlow::AddMachine(const MachineData& machine, const IStorageData& before) {
  Add(
      machine, {machine.processDurationUpgrade.Get()},
      [&machine, &before] { return machine.isUnlocked() ? HowFull({&before}) : 0; },
      [&machine] { return HowFull({machine.outputStorage.Get()}); });
}

// ---- who is slow

void WoodFlow::OnFrame() {
  constexpr float kInterval = 1;
  sinceLook_ += engine::Time().delta;
  if (sinceLook_ < kInterval) return;
  sinceLook_ = 0;
  Look();
}

void WoodFlow::Look() {
  constexpr double kMemory = 30;  // times that it looks
  const bool allHaveWood = AllHaveWood();
  for (Stage& stage : stages_) {
    if (Sleeps(*stage.worker)) continue;
    stage.hasToDo += (stage.before() - stage.hasToDo) / kMemory;
    stage.hasDone += (stage.after() - stage.hasDone) / kMemory;
    const bool isNeeded = !stage.bringsWood || !allHaveWood;
    stage.isIdle = stage.hasToDo <= kSome || stage.hasDone >= kMuch;
    stage.isAwaited = isNeeded && !stage.isIdle && stage.hasDone < kLittle;
  }
}

/// Whoever earns by it: all lines and the peelers. Then nobody misses more, however empty the piles on its
/// way are; nor does anybody before the first line.
bool WoodFlow::AllHaveWood() const {
  const IndoorManager& indoor = *WorldData()->IndoorManager();
  if (!indoor.machineChains.front()->First()->isUnlocked()) return true;
  const auto hasWood = [](const MachineData& machine) {
    return !machine.isUnlocked() || HowFull({machine.inputStorage.Get()}) >= kMuch;
  };
  return std::ranges::all_of(indoor.machineChains,
                             [&hasWood](const auto& line) { return hasWood(*line->First()); }) &&
         std::ranges::all_of(indoor.preprocessMachineGroup->machineDatas,
                             [&hasWood](const auto& peeler) { return hasWood(*peeler); });
}

// ---- in the yard that shows

const WoodFlow* WoodFlow::Shown() {
  const WorldVisual* yard = WorldVisual::Active();
  return yard ? yard->WoodFlow() : nullptr;
}

/// In half an hour, if all that is earned hangs on those who become quicker by it.
bool WoodFlow::PaysBack(const Upgradable& one) const {
  constexpr double kPatience = 1800;
  const double now = one.FinalValue(), next = one.NextFinalValue();
  const double gain = std::max(now, next) / std::min(now, next) - 1;  // of seconds, fewer are better
  return !one.MaxUpgraded() && one.Price() <= WorldData()->GetTimeTravelValue(gain * kPatience);
}

const AUpgradedManager* WoodFlow::FirstAwaited() {
  if (!Shown()) return nullptr;
  const auto canBeHelped = [](const Stage& stage) {
    return stage.isAwaited && std::ranges::any_of(stage.upgradables, [](const Upgradable* one) {
             return Shown()->PaysBack(*one);
           });
  };
  const auto first = std::ranges::find_if(Shown()->stages_, canBeHelped);
  return first == Shown()->stages_.end() ? nullptr : first->worker;
}

bool WoodFlow::IsAnyOf(const Upgradable& one, bool Stage::*state) {
  return Shown() && std::ranges::any_of(Shown()->stages_, [&one, state](const Stage& stage) {
           return stage.*state && std::ranges::find(stage.upgradables, &one) != stage.upgradables.end();
         });
}
bool WoodFlow::IsAwaited(const Upgradable& one) {
  return IsAnyOf(one, &Stage::isAwaited) && Shown()->PaysBack(one);
}
bool WoodFlow::IsIdle(const Upgradable& one) { return IsAnyOf(one, &Stage::isIdle); }
