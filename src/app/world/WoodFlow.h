#pragma once
#include <functional>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

class IStorageData;
class MachineData;
class MachineGroupData;
namespace Corvane::Idle {
class AUpgradedManager;
class Upgradable;
}  // namespace Corvane::Idle

/// Watches the wood on its way from the forests to the packer, and knows who is too slow: whoever always has
/// something to do, while those behind him have next to nothing.
class WoodFlow : public WorldSub {
  DESCRIBED(WoodFlow, engine::Component)

 public:
  using Upgradable = Corvane::Idle::Upgradable;
  using Fullness = std::function<double()>;  // of some piles, from 0 to 1

  /// People, vehicles or a machine, who work from some piles to others.
  struct Stage {
    const Corvane::Idle::AUpgradedManager* worker;
    std::vector<Upgradable*> upgradables;  // what makes them quicker
    Fullness before, after;
    bool bringsWood = false;                 // to the lines
    const MachineGroupData* line = nullptr;  // in which the machine stands
    double hasToDo = 0, hasDone = 0;         // how full the piles were lately
    bool isAwaited = false;                  // others wait for them
    bool isIdle = false;                     // they have little to do, or no room for it
  };
  /// Those in the forests first, beginning with the planters.
  const std::vector<Stage>& Stages() const { return stages_; }

  // In the yard that shows:
  static bool IsAnybodyAwaited() { return FirstAwaited(); }
  /// Null when nobody is.
  static const Corvane::Idle::AUpgradedManager* FirstAwaited();
  /// Others wait for those who become quicker by it, and it is worth its price.
  static bool IsAwaited(const Upgradable& one);
  /// Whoever becomes quicker by it would do no more than before.
  static bool IsIdle(const Upgradable& one);

  void OnWorldInit() override;
  void OnFrame() override;

 private:
  void FollowForests();
  void FollowFactory();
  void AddMachine(const MachineData& machine, const IStorageData& before);
  void Add(const Corvane::Idle::AUpgradedManager& worker, std::vector<Upgradable*> upgradables,
           Fullness before, Fullness after);
  void Look();
  bool AllHaveWood() const;
  bool PaysBack(const Upgradable& one) const;
  static const WoodFlow* Shown();
  static bool IsAnyOf(const Upgradable& one, bool Stage::*state);

  std::vector<Stage> stages_;
  float sinceLook_ = 0;  // seconds
};
