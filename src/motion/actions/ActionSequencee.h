#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::ActionSequence {

/// One step of a script: it is begun, and ends by itself or is stopped. It may end before its Begin returns.
/// While its component is disabled it rests. Not to be taken for ActionSequence, which is the whole script.
class ActionSequencee : public engine::Component {
  DESCRIBED(ActionSequencee, engine::Component)

 public:
  struct UEvents {
    DESCRIBED(UEvents)
    engine::WiredEvent<> beforeBegin, onBegin, onFinish, onStop;
  };
  UEvents events;
  /// Of the one script that runs it: called when it has finished, not when it was stopped.
  engine::Callback<> OnActionFinishedExclusive;

  // How the last run ended is known until the next one.
  bool IsRunning() const { return isRunning_; }
  bool IsFinished() const { return isFinished_; }
  bool IsStopped() const { return isStopped_; }

  void Begin();
  void Stop();

  // Only tell.
  void InvokeBeforeBegin() { events.beforeBegin(); }
  void InvokeBegin() { events.onBegin(); }
  void InvokeFinish();  // also the script that runs it
  void InvokeStop() { events.onStop(); }

  void OnEnable() override { TryResume(); }
  void OnDisable() override { TryPause(); }

 protected:
  void Finish();

  virtual void TryPause() {}
  virtual void TryResume() {}  // also when it is enabled for the first time
  virtual void DoBegin() = 0;
  virtual void PostBegin() {}
  virtual void DoFinish() {}
  virtual void DoStop() {}

 private:
  bool isRunning_ = false, isFinished_ = false, isStopped_ = false;
};

}  // namespace ElbrinExtra::ActionSequence
