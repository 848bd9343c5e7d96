#pragma once
#include "engine/object/Object.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// One registration for calls every `interval` seconds. The first call comes at once; what a frame is too
/// long by is not made up for.
class IntervalUpdate : public engine::Object {
 public:
  explicit IntervalUpdate(const engine::Ref<IIntervalUpdatee>& updatee, float interval = 1, int count = -1,
                          bool realtime = false)
      : updatee(updatee), interval(interval), count(count), realtime(realtime) {}

  engine::Ref<IIntervalUpdatee> updatee;
  float interval;
  int count;  // of the calls; below 0: without end
  bool realtime;

  int Elapsed() const { return elapsed_; }  // calls so far
  float Cooldown() const { return cooldown_; }
  bool IsMarkedRemove() const { return isMarkedRemove_; }
  void MarkRemove() { isMarkedRemove_ = true; }
  /// Not once its updatee has died; one without an updatee counts on.
  bool CanContinue() const;

  /// Counts down, and calls when it is time.
  void Continue(float dt);
  void DoUpdate();

 private:
  int elapsed_ = 0;
  float cooldown_ = 0;
  bool isMarkedRemove_ = false;
};

}  // namespace ElbrinExtra
