/*
 * Starts coroutines on components, moves game time on in steps and reads from a trace which of
 * them have gone on. Worker offers routines for several kinds of wait and ending, and Starter
 * begins a new one in each frame. The shared counter held shows two things: its value tells how
 * far a routine came, its use count whether the routine's state and copied arguments have been
 * freed.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "tests/TestRuntime.h"

using namespace engine;

namespace {

struct Worker : Component {
  std::string trace;
  bool flag = false;
  RoutineHandle self;

  Routine Tick(float seconds) {
    for (;;) {
      trace += "t";
      co_await Seconds(seconds);
    }
  }
  Routine WaitForFlag() {
    co_await Until([this] { return flag; });
    trace += "go";
  }
  Routine WaitForOther() {
    const RoutineHandle other = StartRoutine(WaitForFlag());
    co_await Ended(other);
    trace += "!";
  }
  Routine EndHost(std::shared_ptr<int> held) {
    co_await NextFrame();
    Destroy(&Owner());
    *held = 1;
    // The host is gone but the code runs on to this wait. Its condition is already true, so only
    // the end of the host keeps the 2 from being written.
    co_await Until([] { return true; });
    *held = 2;
  }
  Routine StopSelf(std::shared_ptr<int> held) {
    // self is assigned only after StartRoutine has returned, and the first step runs inside that
    // call; without this wait Stop would meet an empty handle.
    co_await NextFrame();
    self.Stop();
    *held = 1;
    co_await NextFrame();
    *held = 2;
  }
  Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("boom");
  }
  Routine Order(char mark, int kind) {
    if (kind == 0) co_await Seconds(0.1);
    if (kind == 1) co_await NextFrame();
    if (kind == 2) co_await RealSeconds(0.1);
    trace += mark;
  }
};

struct Starter : Component {
  int begun = 0, ended = 0;
  Routine Count() {
    co_await Seconds(0);
    ++ended;
  }
  void OnFrame() override {
    // The routine begun in the last frame may still be waiting, every earlier one must have ended.
    EXPECT_GE(ended, begun - 1) << "frame " << begun;
    StartRoutine(Count());
    ++begun;
  }
};

}  // namespace

TEST(Routine, RunsItsFirstStepInsideTheCallAndGoesOnWhileDisabled) {
  TestRuntime game;
  auto* worker = game.Spawn<Worker>();
  worker->StartRoutine(worker->Tick(1));
  EXPECT_EQ(worker->trace, "t");
  game.Run(3.0, 0.1f);
  EXPECT_EQ(worker->trace, "tttt");
  worker->SetEnabled(false);
  game.Run(1.0, 0.1f);
  EXPECT_EQ(worker->trace, "ttttt");
  worker->Owner().SetActive(false);
  worker->Owner().SetActive(true);
  game.Run(3.0, 0.1f);
  EXPECT_EQ(worker->trace, "ttttt") << "it ended with its object's activity";
  worker->Owner().SetActive(false);
  EXPECT_FALSE(worker->StartRoutine(worker->Tick(1)).IsRunning());
  EXPECT_EQ(game.log.size(), 1u);
}

TEST(Routine, WaitsForWholeFramesAsTheyAreCounted) {
  for (const float frame : {0.1f, 0.05f, 0.2f, 0.25f, 1 / 60.0f, 1 / 30.0f, 0.01f}) {
    for (const float wait : {0.1f, 0.3f, 0.5f, 1.0f, 1.5f, 2.0f}) {
      TestRuntime game;
      auto* worker = game.Spawn<Worker>();
      worker->StartRoutine(worker->Tick(wait));
      int frames = 0;
      while (worker->trace.size() < 2) {
        game.Step(frame);
        ++frames;
      }
      // 0.3 s in frames of 0.25 s gives 1.2, so two frames. Taking off 0.01 keeps a quotient that
      // rounding left just above a whole number from asking for one more.
      EXPECT_EQ(frames, static_cast<int>(std::ceil(wait / frame - 0.01)))
          << wait << " s in frames of " << frame;
    }
  }
}

TEST(Routine, AWaitOfNoTimeEndsInTheNextFrame) {
  TestRuntime game;
  game.Spawn<Starter>();
  game.Run(5.0, 0.0151f);
}

TEST(Routine, GoesOnInTheOrderInWhichWaitsBegan) {
  TestRuntime game;
  auto* worker = game.Spawn<Worker>();
  int kind = 0;
  for (const char mark : {'a', 'b', 'c', 'd', 'e', 'f'})
    worker->StartRoutine(worker->Order(mark, kind++ % 3));
  // All three kinds of wait fall due in this one step, so only the order of their beginning can
  // decide.
  game.Step(0.1f);
  EXPECT_EQ(worker->trace, "abcdef");
}

TEST(Routine, WaitsForConditionsAndOthers) {
  TestRuntime game;
  auto* worker = game.Spawn<Worker>();
  worker->StartRoutine(worker->WaitForOther());
  game.Run(0.3);
  EXPECT_EQ(worker->trace, "");
  worker->flag = true;
  game.Run(0.2);
  EXPECT_EQ(worker->trace, "go!");
}

TEST(Routine, EndsItselfOrItsHostAndFreesWhatItHeld) {
  TestRuntime game;
  auto held = std::make_shared<int>(0);
  auto* worker = game.Spawn<Worker>();
  worker->self = worker->StartRoutine(worker->StopSelf(held));
  game.Run(0.5);
  EXPECT_EQ(*held, 1);
  EXPECT_EQ(held.use_count(), 1);
  worker->StartRoutine(worker->EndHost(held));
  *held = 0;
  game.Run(0.5);
  EXPECT_EQ(*held, 1);
  EXPECT_EQ(held.use_count(), 1);
  auto* other = game.Spawn<Worker>();
  other->StartRoutine(other->Fail());
  game.Run(0.2);
  EXPECT_TRUE(game.HasLogged("boom"));
  other->StartRoutine(other->EndHost(held));  // still waiting when the game ends
}
