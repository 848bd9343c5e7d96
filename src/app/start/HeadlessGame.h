#pragma once
#include <optional>

#include "engine/time/Clock.h"

/// The game without a window, as fast as it goes. It has a clock of its own, which goes on where the last
/// such game on the same saves has ended.
class HeadlessGame {
 public:
  /// `start` sets the clock; otherwise so many seconds have passed since the last game.
  HeadlessGame(std::optional<engine::DateTime> start, double secondsLater);

  /// Begins the worlds, pays what the absence has earned, and prints a line of figures for every minute.
  void Play(double seconds);

 private:
  void Frame();
  void BeginWorlds();

  engine::ScriptedClock clock_;
  engine::ClockScope scope_{clock_};
};
