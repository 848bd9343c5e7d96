/*
 * Supplies the time of the device and lets a scope put another clock in its place. Clock::Current
 * gives the clock in `inForce`, or the device's when that is null. Each ClockScope remembers the
 * clock before it and restores it, so nested scopes must end in reverse order.
 */
#include "engine/time/Clock.h"

#include <atomic>
#include <ctime>
#include <utility>

#include "engine/base/Numbers.h"

namespace engine {
namespace {

class DeviceClock : public Clock {
 public:
  DateTime UtcNow() const override {
    const timespec now = Read(CLOCK_REALTIME);
    const DateTime epoch = DateTime::Of(1970, 1, 1, 0, 0, 0, DateKind::Utc);
    return epoch + TimeSpan{now.tv_sec * TimeSpan::kTicksPerSecond + now.tv_nsec / 100};
  }
  DateTime LocalNow() const override {
    const std::time_t now = Read(CLOCK_REALTIME).tv_sec;
    std::tm local{};
    // The zone is read again only when the second has changed since the last call.
    if (zoneReadAt_.exchange(now) != now) tzset();  // the device may have travelled
    localtime_r(&now, &local);
    return {(UtcNow() + TimeSpan{local.tm_gmtoff * TimeSpan::kTicksPerSecond}).ticks, DateKind::Local};
  }
  double RealSeconds() const override {
    const timespec now = Read(CLOCK_BOOTTIME);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
  }

 private:
  mutable std::atomic<std::time_t> zoneReadAt_ = 0;

  static timespec Read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return time;
  }
};

const DeviceClock device;
constinit const Clock* inForce = nullptr;  // null: the device's

}  // namespace

const Clock& Clock::Current() { return inForce ? *inForce : device; }

void ScriptedClock::Advance(double seconds) {
  real_ += seconds;
  rest_ += seconds * TimeSpan::kTicksPerSecond;
  // Only whole ticks reach the date, and the remainder waits: two steps of 0.4 ticks add 0 and
  // then 1, leaving -0.2.
  const std::int64_t ticks = ToLong(RoundToEven(rest_));
  rest_ -= static_cast<double>(ticks);
  utc_ = utc_ + TimeSpan{ticks};
}

ClockScope::ClockScope(const Clock& clock) : before_(std::exchange(inForce, &clock)) {}
ClockScope::~ClockScope() { inForce = before_; }

}  // namespace engine
