#include "progression/IntervalReward.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"

DESCRIBE(IntervalReward) {
  type.Field<&IntervalReward::timeToShowRange>("timeToShowRange");
  type.Field<&IntervalReward::timeToShowRangeAdFree>("timeToShowRangeAdFree");
  type.Field<&IntervalReward::min>("min");
  type.Field<&IntervalReward::max>("max");
  type.Field<&IntervalReward::timeToHide>("timeToHide");
}

float IntervalReward::TimeToShow() const {
  return (World() && World()->AdFree() ? timeToShowRangeAdFree : timeToShowRange).Rnd();
}
SecuredDouble IntervalReward::Value() const {
  return min + (max - min) * double{engine::Random::Shared().Value()};
}

void IntervalReward::Wakeup(Corvane::Idle::World* world) {
  AReward::Wakeup(world);
  TimerToShow = TimeToShow();
  TimerToHide = timeToHide;
}

void IntervalReward::Avail() {
  AReward::Avail();
  TimerToShow = TimeToShow();
  TimerToHide = timeToHide;
  ValueSolid = Value();
}
