#pragma once
#include "engine/time/DateTime.h"

namespace engine {

/// What the device says about time. Everything reads it here, so that tests and headless runs can script it.
class Clock {
 public:
  virtual ~Clock() = default;
  virtual DateTime UtcNow() const = 0;
  virtual DateTime LocalNow() const = 0;
  /// Seconds since some fixed moment: they go on while the machine sleeps, and setting the device's clock
  /// does not change them.
  virtual double RealSeconds() const = 0;

  /// The clock in force: the device's, unless a ClockScope put another in its place.
  static const Clock& Current();
};

/// A clock that stands still until it is moved.
class ScriptedClock : public Clock {
 public:
  explicit ScriptedClock(DateTime utc = DateTime::Of(2026, 1, 1, 12), TimeSpan offset = {})
      : utc_(utc), offset_(offset) {}
  DateTime UtcNow() const override { return {utc_.ticks, DateKind::Utc}; }
  DateTime LocalNow() const override { return {(utc_ + offset_).ticks, DateKind::Local}; }
  double RealSeconds() const override { return real_; }

  void Advance(double seconds);                          // time passes
  void SetUtc(DateTime utc) { utc_ = utc; }              // somebody sets the device's clock
  void SetOffset(TimeSpan offset) { offset_ = offset; }  // ... or travels

 private:
  DateTime utc_;
  TimeSpan offset_;
  double real_ = 0;
  double rest_ = 0;  // the part of a tick that has not passed yet
};

/// While it lives, `clock` is the clock in force.
class ClockScope {
 public:
  explicit ClockScope(const Clock& clock);
  ~ClockScope();
  ClockScope(const ClockScope&) = delete;
  ClockScope& operator=(const ClockScope&) = delete;

 private:
  const Clock* before_;
};

}  // namespace engine
