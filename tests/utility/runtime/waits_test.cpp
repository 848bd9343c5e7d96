#include <gtest/gtest.h>

#include "engine/text/Format.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/CustomWait.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/IntervalLimiter.h"
#include "utility/runtime/ObjectExtensions.h"
#include "utility/runtime/OtherDelays.h"
#include "utility/runtime/WaitForBoth.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

struct Host : Component {};

/// In which frame something happens that `start` begins; 0 is inside the call, -1 never.
int FrameOf(const std::function<void(Component&, std::function<void()>)>& start) {
  TestRuntime game;
  auto* host = game.Spawn<Host>();
  game.Step(0.1f);
  int frame = 0, happened = -1;
  start(*host, [&] { happened = frame; });
  for (frame = 1; frame <= 15; ++frame) game.Step(0.1f);
  return happened;
}

}  // namespace

TEST(Waits, EndInTheStatedFrame) {
  using namespace Extensions;
  using namespace Tavomir::Utilities;
  using ObjectExtensions::QURNWait;
  const struct {
    const char* what;
    int frame;
    std::function<void(Component&, std::function<void()>)> start;
  } cases[] = {
      {"no time", 1, [](auto& c, auto f) { Delay(c, 0, f); }},
      {"no real time", 1, [](auto& c, auto f) { Delay(c, 0, f, true); }},
      {"half a second", 5, [](auto& c, auto f) { Delay(c, 0.5f, f); }},
      {"no frames", 0, [](auto& c, auto f) { WaitForFrames(c, 0, f); }},
      {"two frames", 2, [](auto& c, auto f) { WaitForFrames(c, 2, f); }},
      {"next frame", 1, [](auto& c, auto f) { WaitForNextFrame(c, f); }},
      {"end of frame", 1, [](auto& c, auto f) { WaitForEndOfFrame(c, f); }},
      {"what holds", 0,
       [](auto& c, auto f) {
         WaitUntil(
             c, [] { return true; }, f);
       }},
      {"a condition", 3,
       [](auto& c, auto f) {
         WaitUntil(
             c, [asked = 0]() mutable { return ++asked == 4; }, f);
       }},
      {"action", 5, [](auto& c, auto f) { DelayAction(c, 0.5f, f); }},
      {"inactive", -1,
       [](auto& c, auto f) {
         c.Owner().SetActive(false);
         DelayAction(c, 0, f);
         DoInNextFrame(c, f);
       }},
      {"scaled", 1, [](auto& c, auto f) { QURNWait(c, 0, false, f); }},
      {"real", 0, [](auto& c, auto f) { QURNWait(c, 0, true, f); }},
      {"real half", 5, [](auto& c, auto f) { QURNWait(c, 0.5f, true, f); }},
      {"a frame", 1, [](auto& c, auto f) { QURNWait(c, NextFrame(), f); }},
      {"countdown", 2, [](auto& c, auto f) { QURNWait(c, WaitForCountdown(3), f); }},
      {"counted down", 0, [](auto& c, auto f) { QURNWait(c, WaitForCountdown(0), f); }},
      {"at double speed", 5,
       [](auto& c, auto f) { QURNWait(c, WaitForSecondsScaled(0.95f, [] { return 2.0f; }), f); }},
      {"stopped time", 0, [](auto& c, auto f) { QURNWait(c, WaitForSecondsRealtimeScaled(0), f); }},
  };
  for (const auto& one : cases) EXPECT_EQ(FrameOf(one.start), one.frame) << one.what;
}

TEST(Waits, ProgressIsToldEachFrame) {
  TestRuntime game;
  auto* host = game.Spawn<Host>();
  game.Step(0.3f);
  std::string told;
  const auto tell = [&](float t) { told += Format("{0:0.0} ", t); };
  Tavomir::Utilities::ProgressInTime(*host, 1, tell, [&] { told += "end"; });
  game.Run(3.0, 0.3f);
  EXPECT_EQ(told, "0.3 0.6 0.9 1.2 1.0 end");
  told.clear();
  Tavomir::Utilities::ProgressInTime(*host, 0, tell, [&] { told += "end"; });
  EXPECT_EQ(told, "1.0 end");
  EXPECT_EQ(Tavomir::Utilities::RepeatPeriod({370, 720, 10}), glm::vec3(10, 360, 10));
}

TEST(RepeatCall, TellsTimeAndStepUntilItIsDone) {
  const struct {
    float duration, interval, frame;
    const char* calls;
  } cases[] = {
      {1, 0.25f, 0.05f, "0/0 0.25/0.25 0.5/0.25 0.75/0.25 done"},
      {1, 0.25f, 0.4f, "0/0 0.4/0.4 0.8/0.4 done"},
      {0.35f, 0, 0.1f, "0/0 0.1/0.1 0.2/0.1 0.3/0.1 done"},
      {-1, 1, 0.5f, "0/0 1/1 2/1 "},
  };
  for (const auto& one : cases) {
    TestRuntime game;
    std::string calls;
    ObjectExtensions::QURNRepeatCall(
        *game.Spawn<Host>(), [&](float t, float step) { calls += Format("{0:0.##}/{1:0.##} ", t, step); },
        one.duration, one.interval, false, [&] { calls += "done"; });
    game.Run(2.0, one.frame);
    EXPECT_EQ(calls, one.calls);
  }
}

TEST(WaitForBoth, ActsWhenTheSecondSignalCame) {
  int acted = 0;
  Tavomir::WaitForBoth both;
  both.Start([&] { ++acted; });
  both.Signal1();
  both.Signal1();
  EXPECT_EQ(acted, 0);
  both.Signal2();
  EXPECT_EQ(acted, 1);
  both.Signal2();
  EXPECT_EQ(acted, 2);
  both.Reset();
  EXPECT_TRUE(both.IsWaiting());
  both.Signal();
  both.Signal();
  EXPECT_EQ(acted, 3);
}

TEST(IntervalLimiter, OpensAfterAWholeInterval) {
  Tavomir::IntervalLimiter limiter;
  limiter.Setup(1);
  EXPECT_TRUE(limiter.ShouldContinue());
  for (int i = 0; i < 4; ++i) {
    EXPECT_FALSE(limiter.ShouldContinue()) << i;
    limiter.Update(0.4f);
  }
  EXPECT_TRUE(limiter.ShouldContinue());
}
