#pragma once
#include <coroutine>
#include <cstdint>
#include <type_traits>
#include <utility>

#include "engine/object/Object.h"

namespace engine {

class Routine;
class RoutineHost;
struct WaitList;

enum class WaitKind : std::uint8_t { Frame, Condition, Time, RealTime, PhysicsStep, EndOfFrame };

/// A function that can wait: it has not begun yet. Component::StartRoutine begins it; dropping it frees it.
class [[nodiscard]] Routine {
 public:
  struct promise_type {
    Life life = detail::Birth();
    RoutineHost* host = nullptr;
    promise_type *next = nullptr, **link = nullptr;  // among its host's routines
    WaitList* waitsIn = nullptr;                     // null while it runs
    std::uint32_t place = 0;
    bool stopped = false, stepped = false;

    promise_type() = default;
    promise_type(const promise_type&) = delete;
    ~promise_type();
    void Unlink();
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
  };
  using Handle = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

  /// Runs it by hand up to its next wait, whatever that waits for. False once it has ended.
  bool Step();
  Handle Release() { return std::exchange(handle_, {}); }

 private:
  explicit Routine(Handle handle) : handle_(handle) {}
  Handle handle_;
};

/// Refers to a routine that was begun; harmless once that has ended.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(Routine::promise_type& promise) : promise_(&promise), life_(promise.life) {}
  bool IsRunning() const { return life_.IsAlive() && !promise_->stopped; }
  void Stop() const;
  bool operator==(const RoutineHandle& other) const { return life_ == other.life_; }

 private:
  Routine::promise_type* promise_ = nullptr;
  Life life_;
};

/// Whose end ends its routines.
class RoutineHost {
 public:
  explicit RoutineHost(const Object& owner) : owner_(owner) {}
  RoutineHost(const RoutineHost&) = delete;
  ~RoutineHost() { StopAll(); }
  RoutineHandle Start(Routine routine);  // runs to its first wait inside this call
  void StopAll();
  const Object& Owner() const { return owner_; }

 private:
  const Object& owner_;
  Routine::promise_type* first_ = nullptr;
};

namespace detail {
void Suspend(Routine::Handle routine, WaitKind kind, double seconds, bool (*poll)(void*) = nullptr,
             void* condition = nullptr);

template <WaitKind kind> struct Next {
  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle routine) const { Suspend(routine, kind, 0); }
  void await_resume() const {}
};
template <WaitKind kind> struct Delay {
  double seconds;
  explicit Delay(double s) : seconds(s) {}
  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle routine) const { Suspend(routine, kind, seconds); }
  void await_resume() const {}
};
}  // namespace detail

// What a routine can wait for: `co_await Seconds(1);`. None of these ever ends inside the same frame step.
using NextFrame = detail::Next<WaitKind::Frame>;
using PhysicsStep = detail::Next<WaitKind::PhysicsStep>;
using EndOfFrame = detail::Next<WaitKind::EndOfFrame>;
using Seconds = detail::Delay<WaitKind::Time>;
using RealSeconds = detail::Delay<WaitKind::RealTime>;

/// Goes on at once when the condition holds, else asks it once a frame.
template <class F> struct Until {
  static_assert(std::is_trivially_copyable_v<F>,
                "capture only pointers, references, numbers and Refs: this compiler destroys others twice");
  F condition;
  explicit Until(F f) : condition(f) {}
  bool await_ready() const { return false; }
  bool await_suspend(Routine::Handle routine) {
    if (!routine.promise().stopped && condition()) return false;  // one that was stopped ends here
    detail::Suspend(
        routine, WaitKind::Condition, 0, [](void* c) -> bool { return (*static_cast<F*>(c))(); }, &condition);
    return true;
  }
  void await_resume() const {}
};

/// Waits until another routine has ended, in whatever way.
inline auto Ended(RoutineHandle routine) {
  return Until([routine] { return !routine.IsRunning(); });
}

}  // namespace engine
