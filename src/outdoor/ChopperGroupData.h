#pragma once
#include "model/idle/AUpgradedManager.h"
#include "model/idle/StepNumber.h"

class ChopperParameters;

/// The choppers of a world: how many there are, and how well they chop. They do not walk yet.
class ChopperGroupData : public AUpgradedManager {
  DESCRIBED(ChopperGroupData, AUpgradedManager)

 public:
  engine::Ref<Corvane::Idle::Upgradable> hireCountUpgrade, chopDamageUpgrade;
  ElbrinExtra::Idle::IncrementNumber chopGoldMult;  // a + b ^ level
  engine::Ref<ChopperParameters> parameters;

  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
  std::string Key() const override { return "ChopperGroupData"; }
  void Wakeup(Corvane::Idle::World* world) override;
};
