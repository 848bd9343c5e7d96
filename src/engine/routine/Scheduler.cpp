/*
 * Drives waiting coroutines from their start to the freeing of their frames. Starting one links it
 * into its host's list and runs it to its first wait; a wait becomes a record in a plain list or a
 * wheel slot, and the step calls take due records out and resume their routines. A waiting routine
 * knows its list and place, so a stop empties that record without moving others. A stopped routine
 * is freed later, because its own code may still be running at that moment.
 */
#include "engine/routine/Scheduler.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <string>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/time/FrameTime.h"

namespace engine {
namespace {

using Promise = Routine::promise_type;

void Free(Promise* routine) { Routine::Handle::from_promise(*routine).destroy(); }

/// Inside a catch: what was thrown ends this routine only.
void Report(const Promise& routine) {
  const Object* owner = routine.host ? &routine.host->Owner() : nullptr;
  try {
    throw;
  } catch (const std::exception& e) {
    LogError(std::string("a routine failed: ") + e.what(), owner);
  } catch (...) {
    LogError("a routine failed", owner);
  }
}

}  // namespace

// ---- Routine

Promise::~promise_type() {
  Unlink();
  detail::Death(life);
  detail::Release(life.slot);
}

// `link` is the address of the pointer that leads here, either first_ of the host or `next` of the
// routine before, so the first in the list needs no special case.
void Promise::Unlink() {
  if (!link) return;
  *link = next;
  if (next) next->link = link;
  link = nullptr;
  next = nullptr;
}

// Reporting swallows the exception, so the routine counts as done and Resume destroys it; a throw
// from here instead leaves through resume() to whoever called Step.
void Promise::unhandled_exception() {
  if (stepped) throw;  // its caller runs it
  Report(*this);
}

bool Routine::Step() {
  if (!handle_ || handle_.done()) return false;
  handle_.promise().stepped = true;
  handle_.resume();
  return !handle_.done();
}

void RoutineHandle::Stop() const {
  if (IsRunning()) Scheduler::Current().Stop(*promise_);
}

RoutineHandle RoutineHost::Start(Routine routine) {
  Promise& promise = routine.Release().promise();
  promise.host = this;
  promise.next = first_;
  promise.link = &first_;
  if (first_) first_->link = &promise.next;
  first_ = &promise;
  // Taken before the first run, which may reach the end and destroy the promise.
  const RoutineHandle handle(promise);
  Scheduler::Current().Resume(promise);
  return handle;
}

void RoutineHost::StopAll() {
  while (first_) Scheduler::Current().Stop(*first_);
}

void detail::Suspend(Routine::Handle routine, WaitKind kind, double seconds, bool (*poll)(void*),
                     void* condition) {
  if (routine.promise().stepped) return;
  Scheduler::Current().Suspend(routine.promise(), kind, seconds, poll, condition);
}

// ---- waits

void WaitList::Add(const Wait& wait) {
  waits.push_back(wait);
  wait.routine->waitsIn = this;
  wait.routine->place = static_cast<std::uint32_t>(waits.size() - 1);
}

void WaitList::Put(std::size_t place, const Wait& wait) {
  waits[place] = wait;
  if (wait.routine) wait.routine->place = static_cast<std::uint32_t>(place);
}

void WaitList::Collect(std::vector<Promise*>& waiting) const {
  for (const Wait& wait : waits) {
    if (wait.routine) waiting.push_back(wait.routine);
  }
}

// At 64 slots a second, 2.5 s is slot 160. The cap keeps an enormous or infinite time inside the
// integer's range.
std::int64_t WaitWheel::SlotOf(double due) {
  return static_cast<std::int64_t>(std::min(due * kSlotsPerSecond, 9e15));
}

// A due time behind reached_ goes into the slot at reached_; in its own it would lie unseen until
// the wheel came round again. Slot 1280 (20 s) shares a list with slot 256 (4 s).
void WaitWheel::Add(const Wait& wait) {
  slots_[static_cast<std::size_t>(std::max(SlotOf(wait.due), reached_)) % slots_.size()].Add(wait);
}

void WaitWheel::TakeDue(double until, std::uint32_t frame, std::vector<Wait>& due) {
  const std::int64_t last = SlotOf(until);
  // After a long jump each list is visited just once: with reached_ at 100 and last at 3000, the
  // loop begins at 1977 and covers 1024 slots.
  const std::int64_t first = std::max(reached_, last - static_cast<std::int64_t>(slots_.size()) + 1);
  reached_ = std::max(reached_, last);
  for (std::int64_t slot = first; slot <= last; ++slot) {
    WaitList& list = slots_[static_cast<std::size_t>(slot) % slots_.size()];
    std::size_t kept = 0;
    for (const Wait& wait : list.waits) {
      if (!wait.routine) continue;
      if (wait.due <= until && wait.frame != frame) {
        due.push_back(wait);
      } else {
        if (wait.due <= until) reached_ = std::min(reached_, slot);  // begun just now: it ends next time
        list.Put(kept++, wait);
      }
    }
    list.waits.resize(kept);
  }
}

void WaitWheel::Collect(std::vector<Promise*>& waiting) const {
  for (const WaitList& list : slots_) list.Collect(waiting);
}

// ---- Scheduler

Scheduler& Scheduler::Current() { return Static<Scheduler>(); }

Scheduler::~Scheduler() {
  std::vector<Promise*> waiting;
  for (const WaitList* list : {&frame_, &physics_, &endOfFrame_}) list->Collect(waiting);
  timed_.Collect(waiting);
  realTimed_.Collect(waiting);
  for (Promise* routine : waiting) Stop(*routine);
  FreeStopped();
}

void Scheduler::Suspend(Promise& routine, WaitKind kind, double seconds, bool (*poll)(void*),
                        void* condition) {
  if (routine.stopped) {  // by itself, or by something that it called
    stopped_.push_back(&routine);
    return;
  }
  // Written this way round so that NaN becomes 0 too.
  if (!(seconds > 0)) seconds = 0;
  const FrameTime& time = Time();
  Wait wait{&routine, 0, order_++, time.frame, poll, condition};
  switch (kind) {
    case WaitKind::Frame:
    case WaitKind::Condition:
      return frame_.Add(wait);
    case WaitKind::PhysicsStep:
      return physics_.Add(wait);
    case WaitKind::EndOfFrame:
      return endOfFrame_.Add(wait);
    case WaitKind::Time:
      wait.due = time.now + seconds;
      return timed_.Add(wait);
    case WaitKind::RealTime:
      wait.due = time.realNow + seconds;
      return realTimed_.Add(wait);
  }
}

void Scheduler::Stop(Promise& routine) {
  if (routine.stopped) return;
  routine.stopped = true;
  routine.Unlink();
  if (!routine.waitsIn) return;  // it runs right now: its next wait takes it out
  // Emptied, not erased, because a step may be walking this list by index.
  routine.waitsIn->waits[routine.place].routine = nullptr;
  routine.waitsIn = nullptr;
  stopped_.push_back(&routine);
}

// A null waitsIn tells Stop that the routine is running. It may be destroyed before this returns,
// so callers must not touch it afterwards.
void Scheduler::Resume(Promise& routine) {
  routine.waitsIn = nullptr;
  const auto handle = Routine::Handle::from_promise(routine);
  handle.resume();
  if (handle.done()) handle.destroy();
}

bool Scheduler::IsOver(const Wait& wait) {
  if (!wait.poll) return true;
  try {
    return wait.poll(wait.condition);
  } catch (...) {
    Report(*wait.routine);
    Stop(*wait.routine);
    return false;
  }
}

void Scheduler::StepFrame() {
  const FrameTime& time = Time();
  // A wait may end a hundredth of a frame early: ten frames of 0.1 s are one second, whatever rounding says.
  timed_.TakeDue(time.now + time.delta * 0.01, time.frame, due_.waits);
  realTimed_.TakeDue(time.realNow + time.realDelta * 0.01, time.frame, due_.waits);
  const auto earlier = [](const Wait& a, const Wait& b) { return a.order < b.order; };
  if (!std::is_sorted(due_.waits.begin(), due_.waits.end(), earlier)) {
    std::sort(due_.waits.begin(), due_.waits.end(), earlier);
  }
  // The records have moved here from the wheels, so a stop during the resumes below must find them
  // in due_.
  for (std::size_t i = 0; i < due_.waits.size(); ++i) {
    due_.waits[i].routine->waitsIn = &due_;
    due_.waits[i].routine->place = static_cast<std::uint32_t>(i);
  }

  std::size_t next = 0;
  // Merges timed waits into the frame list by order: with timed waits 3 and 8 and frame waits 5
  // and 9, they resume as 3, 5, 8, 9.
  const auto resumeDue = [&](std::uint64_t before) {
    for (; next < due_.waits.size() && due_.waits[next].order < before; ++next) {
      if (Promise* routine = due_.waits[next].routine) Resume(*routine);
    }
  };
  const std::size_t count = frame_.waits.size();
  std::size_t kept = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const std::uint64_t order = frame_.waits[i].order;
    resumeDue(order);
    // A copy, since the condition or the resumed routine may add waits and so move the vector's
    // storage.
    const Wait wait = frame_.waits[i];  // read late: it may have been stopped just now
    if (!wait.routine) continue;
    const bool over = wait.frame != time.frame && IsOver(wait);
    if (!frame_.waits[i].routine) continue;  // stopped by its own condition
    if (over) {
      frame_.waits[i].routine = nullptr;
      Resume(*wait.routine);
    } else {
      frame_.Put(kept++, wait);
    }
  }
  frame_.waits.erase(frame_.waits.begin() + static_cast<std::ptrdiff_t>(kept),
                     frame_.waits.begin() + static_cast<std::ptrdiff_t>(count));
  // Waits added meanwhile slid down and need their new places: with count 5 and kept 2, the one at
  // 5 is now at 2.
  for (std::size_t i = kept; i < frame_.waits.size(); ++i) frame_.Put(i, frame_.waits[i]);
  resumeDue(~std::uint64_t{0});
  due_.waits.clear();
}

void Scheduler::StepAll(WaitList& list) {
  // Waits begun by the resumed routines lie beyond this count and stay for the next call, so a
  // routine that waits here in a loop advances once a call.
  const std::size_t count = list.waits.size();
  for (std::size_t i = 0; i < count; ++i) {
    if (Promise* routine = list.waits[i].routine) {
      list.waits[i].routine = nullptr;
      Resume(*routine);
    }
  }
  list.waits.erase(list.waits.begin(), list.waits.begin() + static_cast<std::ptrdiff_t>(count));
  for (std::size_t i = 0; i < list.waits.size(); ++i) list.Put(i, list.waits[i]);
}

void Scheduler::FreeStopped() {
  while (!stopped_.empty()) {  // freeing one may stop others
    Promise* routine = stopped_.back();
    stopped_.pop_back();
    Free(routine);
  }
}

}  // namespace engine
