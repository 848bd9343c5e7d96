#pragma once
#include <array>
#include <map>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/routine/Routine.h"
#include "services/persistence/time/ITimeServer.h"
#include "services/persistence/time/TimeStamp.h"

namespace Corvane {

/// The clock that the player cannot set. It asks the network for the time once and counts on from there. An
/// answer that is more than a day off the device's clock counts when another source agrees. When nobody
/// answers in time it follows the device's clock, less what that was ahead when somebody last did, until an
/// answer comes after all.
class TimeController : public engine::Object {
 public:
  enum class State : std::int32_t { None = 0, Synching = 1, Synced = 2, NotSynced = 3 };
  static constexpr int TryOuts = 5;
  static constexpr float TryOutDelay = 1;  // real seconds before the next one is asked

  TimeController();
  static TimeController& Instance();

  /// The device's clock counts as Synced until somebody answers, if the first one does not: players without a
  /// network have all of the game, and at once. A build that names a time server of its own is stricter.
  bool trustsDevice;

  State CurrentState() const { return state_; }
  bool Synced() const { return state_ == State::Synced; }
  /// The time is from the network, not from the device.
  bool IsTold() const { return Synced() && answer_.ticks > 0; }
  engine::Event<TimeController*> Changed;  // the search for the time has ended, or a late answer has come

  const Corvane::TimeStamp& TimeStamp() const { return timeStamp_; }
  double SyncedLocalSeconds() const { return timeStamp_.SyncedLocalSeconds(); }
  double SyncedServerSeconds() const { return timeStamp_.SyncedServerSeconds(); }

  // Now. Local seconds are the counter of real time, server seconds count from the year 1.
  static double CurrentLocalSeconds();
  double CurrentServerSeconds() const;
  double CurrentServerSecondsSinceEpoch() const;  // from 1970 UTC
  engine::DateTime ServerNow() const;             // UTC
  engine::DateTime Now() const;                   // in the device's time zone

  /// By how many seconds the device's clock was ahead of the server's when they were last compared, both in
  /// UTC.
  static double DeviceAhead();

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
  /// The same, only after a failure, which trust in the device may hide.
  void OptionalSynchronize();
  void Log() const;

  /// Who is asked, in this order and then the first one again.
  using Pool = std::array<std::shared_ptr<ITimeServer>, 4>;
  static Pool& ServerPool();

 private:
  engine::Routine SynchronizeRoutine();
  bool IsCredible(engine::DateTime time, std::size_t source);
  bool IsWaiting();
  bool IsDevicesTime() const { return Synced() && !IsTold(); }
  void Count(State state, engine::DateTime now);

  State state_ = State::None;
  Corvane::TimeStamp timeStamp_;
  engine::RoutineHandle search_;
  std::vector<std::pair<std::size_t, TimeTask>> tasks_;  // those that have not answered yet, by source
  std::map<std::size_t, double> told_;  // what they have said: the server seconds when the local ones began
  engine::DateTime answer_;
  double looked_ = 0;    // when it last looked for answers
  double patience_ = 0;  // until then the last one that was asked has time to answer
};

}  // namespace Corvane
