#pragma once
#include "progression/RewardManager.h"
#include "ui/framework/PropertySelector.h"

/// Chooses an offer of the current world.
class RewardSelector : public Corvane::PropertySelector<RewardManager, AReward> {
  DESCRIBED(RewardSelector, APropertySelector)

 public:
  AReward* Value() const override;
};
