#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

namespace ElbrinExtra {

enum class WaitType : std::int32_t {
  EndOfFrame = 0,
  PhysicsStep = 1,
  NextFrame = 2,
  NextFrames = 3,
  Seconds = 4,
  SecondsRealtime = 5
};
DESCRIBED_ENUM(WaitType, EndOfFrame, PhysicsStep, NextFrame, NextFrames, Seconds, SecondsRealtime)

/// Raises an event after a while, and another one after the next. It runs whenever it is enabled.
class QuickTimer : public engine::Component {
  DESCRIBED(QuickTimer, engine::Component)

 public:
  bool playOnce = false;
  WaitType delayType = WaitType::Seconds;
  RangeFloat delay;
  WaitType timerType = WaitType::Seconds;
  RangeFloat time{1, 1};
  engine::WiredEvent<> onStart, onComplete;
  bool blocked = false;
  float timeScale = 1;

  void OnEnable() override;

 private:
  engine::Routine Run();
};

}  // namespace ElbrinExtra
