#pragma once
#include "engine/reflect/WiredEvent.h"
#include "progression/RewardSelector.h"
#include "screens/hud/SideButtonTimer.h"

/// The button of an offer that comes and goes in the current world.
class RewardIndicator : public engine::Component, public ISideOffer, public Corvane::IDataProvider {
  DESCRIBED(RewardIndicator, engine::Component, ISideOffer, Corvane::IDataProvider)

 public:
  RewardSelector rewardSelector;
  engine::WiredEvent<> onPressed;  // while the offer is there

  AReward* Reward() const { return reward_.Get(); }
  /// Also where there is no such offer.
  bool IsActivated() const { return !reward_ || reward_->IsAvailable; }
  bool IsOffered() const { return reward_ && reward_->IsAvailable; }
  float SliderValue() const { return IsActivated() ? 0 : 1; }
  bool HasCountdown() const { return reward_ && reward_->OfferCountdownFactor() >= 0; }
  float CountdownFactor() const;

  void OnPressed();
  void ImmediatePosition() override;

  bool HasTimer() const override { return reward_ && reward_->HasOfferCountdown(); }
  float RemainingFactor() const override { return reward_ ? reward_->OfferCountdownFactor() : 0; }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Listen(bool listen);
  void Resolve();
  void OnAvailability();

  engine::Ref<AReward> reward_;
};
