#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Covers the screen while something changes behind it. Derived classes say how it covers and uncovers.
class TransitionOverlay : public engine::Component {
  DESCRIBED(TransitionOverlay, engine::Component)

 public:
  /// Covers, waits, runs `yield` if there is one, waits and uncovers, all in seconds. It is refused while
  /// another one runs; one ends early when the overlay is hidden.
  void Transition(std::function<engine::Routine()> yield, float inTime, float outTime, float preWait = 0,
                  float postWait = 0, bool realtime = false);
  bool Transitioning() const { return isStarting_ || routine_.IsRunning(); }

 protected:
  virtual void Setup() {}
  virtual void OnStartTransition() {}
  virtual engine::Routine TransitionIn(float time, bool realtime) = 0;
  virtual engine::Routine TransitionOut(float time, bool realtime) = 0;
  virtual void OnEndTransition() {}

 private:
  struct Plan {
    std::function<engine::Routine()> yield;
    float inTime = 0, outTime = 0, preWait = 0, postWait = 0;
    bool realtime = false;
  };
  engine::Routine Run();
  engine::Routine Pause(float seconds);

  Plan plan_;
  engine::RoutineHandle routine_;
  bool isStarting_ = false;
};

}  // namespace ElbrinExtra
