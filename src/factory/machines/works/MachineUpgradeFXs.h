#pragma once
#include "engine/reflect/WiredEvent.h"
#include "factory/machines/Machine.h"
#include "utility/runtime/IntervalLimiter.h"

/// Shows that the machine above it has become better, is a new one, or has got new works.
class MachineUpgradeFXs : public MachineSub {
  DESCRIBED(MachineUpgradeFXs, engine::Component)

 public:
  engine::WiredEvent<> UnlockEvent;  // it has just been bought; EvolveEvent follows
  engine::WiredEvent<> UpgradeEvent, EvolveEvent;
  float spawningInterval = 0.2f;  // a finger that stays on the button buys quickly

  void OnWake() override;
  void OnFrame() override;

 private:
  void OnEvolveSuccess();
  void OnUpgraded();
  void OnUnlockChanged();
  void ShowUpgrade() const;

  Tavomir::IntervalLimiter periodic_, unlockLimiter_;
};
