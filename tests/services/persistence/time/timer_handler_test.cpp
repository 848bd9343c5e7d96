/*
 * Checks where a TimerHandler puts its checkpoint, the start of the current period, and how much
 * of the period remains. Two tests set the device's clock by hand, while the last makes the timer
 * wait for the TimeController and lets a source fail before it answers.
 */
#include "services/persistence/time/TimerHandler.h"

#include <gtest/gtest.h>

#include "services/persistence/time/TimeController.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/TimeUtils.h"

using namespace Corvane;
using engine::DateTime;

TEST(TimerHandler, AlignsToTheStartOfDayHourOrMinute) {
  TestRuntime game;
  game.clock.SetUtc(DateTime::Of(2026, 3, 4, 5, 6, 7));
  // The duration picks the unit: a day aligns to midnight, anything just over an hour to the hour,
  // and exactly one hour still to the minute.
  const struct {
    double duration;
    DateTime start;
  } cases[] = {{86'400, DateTime::Of(2026, 3, 4)},
               {3601, DateTime::Of(2026, 3, 4, 5)},
               {3600, DateTime::Of(2026, 3, 4, 5, 6)}};
  for (const auto& one : cases) {
    const TimerHandler timer(false, true, one.duration, /*checkpoint=*/1);
    EXPECT_EQ(timer.CheckPoint(), (one.start - TimeUtils::Epoch).TotalSeconds());
  }
}

TEST(TimerHandler, MovesAlongItsPeriods) {
  TestRuntime game;
  const DateTime start = game.clock.UtcNow();
  const double first = TimeUtils::CurrentSeconds();
  // Remaining is checkpoint plus duration minus now. With 10 and 25 passed the checkpoint moves to
  // 20 and 5 remain; at exactly 20 it stops at 10 with 0 left, so a period that ends now is not
  // skipped. With nothing passed it even goes back to -10. A duration of 0 or less never moves it.
  const struct {
    double duration, passed, checkPoint, remaining;
  } cases[] = {{10, 25, 20, 5}, {10, 20, 10, 0}, {10, 0, -10, 0}, {0, 25, 0, -25}, {-5, 25, 0, -30}};
  for (const auto& one : cases) {
    // Sets the clock back for each row, so that `first` stays the starting point of every timer.
    game.clock.SetUtc(start);
    TimerHandler timer(false, false, one.duration);
    game.clock.Advance(one.passed);
    timer.UpdateCheckPoint(false);
    EXPECT_EQ(timer.CheckPoint(), first + one.checkPoint) << one.duration << " after " << one.passed;
    EXPECT_EQ(timer.Remaining(), one.remaining);
    // Starts a new period at the present moment, so the full duration remains, even a negative
    // one.
    timer.UpdateCheckPoint(true);
    EXPECT_EQ(timer.Remaining(), one.duration);
  }
}

TEST(TimerHandler, WaitsForTheTrustedClock) {
  struct Source : ITimeServer {
    DateTime time = kNoTime;
    std::string Name() const override { return "source"; }
    TimeTask GetTimeAsync() override {
      // Answers at the first look, so a synchronization can finish inside Synchronize itself.
      return [this] { return std::optional(time); };
    }
  };
  struct Listener : engine::Object {
    int heard = 0;
    void Hear(TimerHandler*) { ++heard; }
  } listener;
  TestRuntime game;
  game.Spawn<Executor>();
  const auto source = std::make_shared<Source>();
  TimeController::ServerPool().fill(source);
  TimeController::Instance().trustsDevice = false;

  TimerHandler timer(true, false, 60), abandoned(true, false, 60);
  timer.CheckPointSynced.Add<&Listener::Hear>(&listener);
  // Torn down before any time has come, this timer must not be given a checkpoint later on.
  abandoned.TearDown();
  EXPECT_FALSE(timer.CheckPoint());
  TimeController::Instance().Synchronize();
  game.Run(6);  // fails
  // A failed round leaves the checkpoint at 0 and is not announced, as the count of 1 at the end
  // confirms.
  EXPECT_FALSE(timer.CheckPoint());
  source->time = DateTime::Of(2026, 1, 1);
  TimeController::Instance().Synchronize();
  // Checked without running the game first: the timer is informed as soon as the controller has
  // the time.
  EXPECT_EQ(timer.CheckPoint(), engine::TimeSpan{source->time.ticks}.TotalSeconds());
  EXPECT_EQ(timer.Remaining(), 60);
  EXPECT_EQ(listener.heard, 1);
  EXPECT_FALSE(abandoned.CheckPoint());
}
