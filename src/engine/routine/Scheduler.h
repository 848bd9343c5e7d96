#pragma once
#include <array>
#include <vector>

#include "engine/routine/Routine.h"

namespace engine {

struct Wait {
  Routine::promise_type* routine;  // null once it was stopped
  double due;
  std::uint64_t order;  // in which waits began
  std::uint32_t frame;
  bool (*poll)(void*);
  void* condition;
};

struct WaitList {
  std::vector<Wait> waits;
  void Add(const Wait& wait);
  void Put(std::size_t place, const Wait& wait);
  void Collect(std::vector<Routine::promise_type*>& waiting) const;
};

/// Timed waits, sorted into slots by the moment at which they end. A frame looks only at the slots that its
/// time has touched, so waiting costs nothing.
class WaitWheel {
 public:
  void Add(const Wait& wait);
  /// Takes out what is due by `until`, but not what began in `frame`.
  void TakeDue(double until, std::uint32_t frame, std::vector<Wait>& due);
  void Collect(std::vector<Routine::promise_type*>& waiting) const;

 private:
  static constexpr double kSlotsPerSecond = 64;
  static std::int64_t SlotOf(double due);
  std::array<WaitList, 1024> slots_;
  std::int64_t reached_ = 0;  // every slot before this one was emptied of its due waits
};

/// Resumes the waiting routines, each kind of wait at its place in the frame.
class Scheduler {
 public:
  ~Scheduler();
  static Scheduler& Current();

  void StepFrame();  // conditions, next frames and elapsed times, in the order in which the waits began
  void StepPhysics() { StepAll(physics_); }
  void StepEndOfFrame() { StepAll(endOfFrame_); }
  /// Frees the routines that were stopped.
  void FreeStopped();

  void Suspend(Routine::promise_type& routine, WaitKind kind, double seconds, bool (*poll)(void*),
               void* condition);
  void Stop(Routine::promise_type& routine);
  void Resume(Routine::promise_type& routine);

 private:
  void StepAll(WaitList& list);
  bool IsOver(const Wait& wait);

  WaitList frame_, physics_, endOfFrame_, due_;
  WaitWheel timed_, realTimed_;
  std::vector<Routine::promise_type*> stopped_;
  std::uint64_t order_ = 0;
};

}  // namespace engine
