#pragma once
#include "screens/supervisors/SupervisorView.h"

/// Somebody's card among all that a chest has brought, with how many of them there were.
class WonCardView : public SupervisorView {
  DESCRIBED(WonCardView, SupervisorView)

 public:
  WonCardView() { ManualUnlocked = true; }
  std::string EffectLine() const;  // "+8 cards"
  engine::Sprite* EffectIcon() const { return nullptr; }
  bool IsNew() const;              // the player had none before
};
