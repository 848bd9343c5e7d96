#pragma once
#include <array>
#include <memory>

#include "engine/object/Event.h"
#include "engine/routine/Routine.h"
#include "services/persistence/time/ITimeServer.h"
#include "services/persistence/time/TimeStamp.h"

namespace Corvane {

/// The clock that the player cannot set. It asks the network for the time once and counts on from there; when
/// nobody answers it follows the device's clock as it was at that moment.
class TimeController : public engine::Object {
 public:
  enum class State : std::int32_t { None = 0, Synching = 1, Synced = 2, NotSynced = 3 };
  static constexpr int TryOuts = 5;
  static constexpr float TryOutDelay = 1;  // real seconds after a failure

  static TimeController& Instance();

  State CurrentState() const { return state_; }
  bool Synced() const { return state_ == State::Synced; }
  engine::Event<TimeController*> Changed;  // whenever the search for the time has ended

  const Corvane::TimeStamp& TimeStamp() const { return timeStamp_; }
  double SyncedLocalSeconds() const { return timeStamp_.SyncedLocalSeconds(); }
  double SyncedServerSeconds() const { return timeStamp_.SyncedServerSeconds(); }

  // Now. Local seconds are the counter of real time, server seconds count from the year 1.
  static double CurrentLocalSeconds();
  double CurrentServerSeconds() const;
  double CurrentServerSecondsSinceEpoch() const;  // from 1970 UTC
  engine::DateTime ServerNow() const;             // UTC
  engine::DateTime Now() const;                   // in the device's time zone

  /// By how many seconds the device's clock was ahead of the server's when they were last compared, both in UTC.
  double DeviceAhead() const { return deviceAhead_; }

  engine::DateTime GetLocalTime(double serverSeconds) const { return timeStamp_.GetLocalTime(serverSeconds); }
  /// On the scale of TimeUtils::CurrentSeconds.
  double GetLocalSecondsSinceEpoch(double serverSeconds) const;
  engine::DateTime GetLocalTimeFromLocalSeconds(double localSeconds) const {
    return timeStamp_.GetLocalTimeFromLocalSeconds(localSeconds);
  }
  engine::DateTime GetServerTime(double localSeconds) const { return timeStamp_.GetServerTime(localSeconds); }
  engine::DateTime GetServerTimeFromServerSeconds(double serverSeconds) const {
    return timeStamp_.GetServerTimeFromServerSeconds(serverSeconds);
  }

  /// Looks for the time anew, unless it is doing so already.
  void Synchronize();
  /// The same, only after a failure.
  void OptionalSynchronize();
  void Log() const;

  /// Who is asked, in this order and then the first one again.
  using Pool = std::array<std::shared_ptr<ITimeServer>, 4>;
  static Pool& ServerPool();

 private:
  engine::Routine SynchronizeRoutine();
  bool HasAnswered();

  State state_ = State::None;
  Corvane::TimeStamp timeStamp_;
  double deviceAhead_ = 0;
  TimeTask task_;
  engine::DateTime answer_;
};

}  // namespace Corvane
