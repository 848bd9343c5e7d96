#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class ChopperParameters;
namespace Corvane::Idle {
class Upgradable;
}

/// The choppers of a world: how many there are, and how well they chop. They do not walk yet.
class ChopperGroupData : public AWorldManager {
  DESCRIBED(ChopperGroupData, AWorldManager)

 public:
  engine::Ref<Corvane::Idle::Upgradable> hireCountUpgrade, chopDamageUpgrade;
  engine::Ref<ChopperParameters> parameters;

  /// The damage first, then the number of choppers.
  std::vector<Corvane::Idle::Upgradable*> Upgradables() const;

  std::string Key() const override { return "ChopperGroupData"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
};
