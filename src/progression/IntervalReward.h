#pragma once
#include "model/values/SecuredDouble.h"
#include "progression/AReward.h"
#include "utility/core/Ranges.h"

/// An offer that comes after a while, of another size each time, and may leave again.
class IntervalReward : public AReward {
  DESCRIBED(IntervalReward, AReward)

 public:
  // ---- authored, in seconds
  ElbrinExtra::RangeFloat timeToShowRange{20, 40}, timeToShowRangeAdFree{40, 80};
  SecuredDouble min = 0, max = 100;  // of its value
  float timeToHide = -1;             // it stays until somebody answers, if not above 0

  SecuredDouble ValueSolid;  // of the present offer
  float TimerToShow = 0, TimerToHide = 0;

  float TimeToShow() const;     // drawn anew each time
  SecuredDouble Value() const;  // likewise
  bool ShouldHideInTime() const { return timeToHide > 0; }
  virtual void Hide() { IsAvailable.SetValue(false); }

  bool HasOfferCountdown() const override { return ShouldHideInTime(); }
  float OfferCountdownFactor() const override { return ShouldHideInTime() ? TimerToHide / timeToHide : 0; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Avail() override;
};
