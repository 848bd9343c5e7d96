#pragma once
#include "commerce/orders/Supervisor.h"
#include "model/idle/StepNumber.h"

class AVehicleGroupData;

/// Vehicles of one kind carry more and drive faster with him, and from some level on they need no waking.
class VehicleSupervisor : public Supervisor {
  DESCRIBED(VehicleSupervisor, Supervisor)

 public:
  ElbrinExtra::Idle::StepNumber autoMovePrestigeRequire;  // his level, by the level of prestige
  bool isForConstruction = false;
  engine::Ref<Corvane::Idle::AbstractFormula> capacityFormula, speedMultFormula;  // by his level

  const Corvane::Idle::AbstractFormula& CapacityFormula() const { return *capacityFormula; }
  const Corvane::Idle::AbstractFormula& SpeedMultFormula() const { return *speedMultFormula; }
  SecuredDouble Capacity() const { return CapacityFormula().Evaluate(CurrentLevel()); }
  SecuredDouble MaxCapacity() const { return CapacityFormula().Evaluate(maxLevel); }
  SecuredDouble SpeedMult() const { return SpeedMultFormula().Evaluate(CurrentLevel()); }
  SecuredDouble NextLevelCapacity() const { return CapacityFormula().Evaluate(CurrentLevel() + 1); }
  SecuredDouble NextLevelSpeedMult() const { return SpeedMultFormula().Evaluate(CurrentLevel() + 1); }
  // What vehicles gain by him: 0.25 for a quarter more.
  SecuredDouble LoadGain() const { return GainOf(CapacityFormula(), CurrentLevel()); }
  SecuredDouble SpeedGain() const { return GainOf(SpeedMultFormula(), CurrentLevel()); }
  SecuredDouble NextLevelLoadGain() const { return GainOf(CapacityFormula(), CurrentLevel() + 1); }
  SecuredDouble NextLevelSpeedGain() const { return GainOf(SpeedMultFormula(), CurrentLevel() + 1); }
  bool IsForConstruction() const { return isForConstruction; }

  std::int32_t AutoMoveRequireLevel() const { return RequiredLevel(autoMovePrestigeRequire); }
  /// A required level of 0 needs no supervisor at all.
  bool CanAutoMove() const { return CurrentLevel() >= AutoMoveRequireLevel(); }

  std::string ValueText() const override;
  std::string ManageTargetName() const override;
  engine::Sprite* ManageTargetIcon() const override;
  /// The first that is his, or null.
  AVehicleGroupData* FindEquippedVehicleGroup() const;

  void Check(const engine::ContentCheck& check) const override;

 private:
  static SecuredDouble GainOf(const Corvane::Idle::AbstractFormula& formula, std::int32_t level) {
    return formula.Evaluate(level) / formula.Evaluate(0) - 1;
  }
};
