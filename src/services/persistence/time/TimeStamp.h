#pragma once
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

/// One moment on all clocks: the counter of real time (local seconds), the time that a source gave (server
/// seconds, since the year 1), and the device's clock. Any other moment follows from it.
class TimeStamp {
 public:
  static constexpr engine::DateTime EpochUtc = TimeUtils::EpochUtc;

  TimeStamp() = default;
  TimeStamp(engine::DateTime serverTime, engine::DateTime localTime, double localSeconds);

  double SyncedLocalSeconds() const { return syncedLocalSeconds_; }
  double SyncedServerSeconds() const { return syncedServerSeconds_; }
  engine::DateTime SyncedServerTime() const { return syncedServerTime_; }
  engine::DateTime SyncedLocalTime() const { return syncedLocalTime_; }

  double GetServerSeconds(double localSeconds) const;
  double GetLocalSeconds(double serverSeconds) const;
  engine::DateTime GetServerTime(double localSeconds) const;
  engine::DateTime GetLocalTime(double serverSeconds) const;
  engine::DateTime GetLocalTimeFromLocalSeconds(double localSeconds) const;
  engine::DateTime GetServerTimeFromServerSeconds(double serverSeconds) const;
  double GetServerSecondsSinceEpoch(double localSeconds) const;

 private:
  double syncedLocalSeconds_ = 0;
  double syncedServerSeconds_ = 0;
  engine::DateTime syncedServerTime_;
  engine::DateTime syncedLocalTime_;
};

}  // namespace Corvane
