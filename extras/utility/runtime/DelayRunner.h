#pragma once
#include <vector>

#include "engine/reflect/Value.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// Goes through a list of waits, and raises an event at the begin, after each of them, and at the end.
class DelayRunner : public engine::Component {
  DESCRIBED(DelayRunner, engine::Component)

 public:
  enum class Type : std::int32_t {
    NextFrame = 0,
    EndOfFrame = 10,
    NextFixedUpdate = 20,
    FrameCount = 30,
    Seconds = 40,
  };
  friend DESCRIBED_ENUM(Type, NextFrame, EndOfFrame, NextFixedUpdate, FrameCount, Seconds);

  struct WaitEntry {
    DESCRIBED(WaitEntry)
    Type type = Type::NextFrame;
    std::int32_t frameCount = 10;
    float seconds = 1;
    bool realtime = false;
  };
  struct Events {
    DESCRIBED(Events)
    engine::WiredEvent<> onBegin, onAfterEntry, onEnd;
  };

  bool runOnEnable = false;
  std::vector<WaitEntry> waits;
  Events events;

  /// Does nothing while its object is inactive.
  void Run();
  void Run_2(const engine::Value&) { Run(); }  // for events that bring something along
  void OnEnable() override;

 private:
  engine::Routine RunWaits();
};
