#pragma once
#include "engine/reflect/Type.h"
#include "screens/hud/HomePlace.h"
#include "screens/hud/OffererBase.h"

namespace Corvane::Idle {
class PowerUpGoldView;
}

/// Offers double income. Its button comes from below.
class PowerUpMoneyOfferer : public OffererBase {
  DESCRIBED(PowerUpMoneyOfferer, OffererBase)

 public:
  float firstHidingDuration = 0;  // before the first offer, and after each boost

  void OnWake() override;

 protected:
  float HidingDuration() override { return TakeFirstTime() ? firstHidingDuration : hidingDuration; }
  Corvane::Idle::PowerUp* PowerUp() const override;
  void ResetPowerUp() override;
  void Setup() override;
  void OnShowUp() override;
  void OnHideAway() override;

 private:
  Corvane::Idle::PowerUpGoldView& View() const;
  void Slide(bool in);

  HomePlace home_;
  mutable engine::Ref<Corvane::Idle::PowerUpGoldView> view_;
};
