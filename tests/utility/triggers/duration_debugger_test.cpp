#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/triggers/DurationDebugger.h"

using ElbrinExtra::DurationDebugger;

TEST(DurationDebugger, LogsTheTimeBetweenTwoMoments) {
  TestRuntime game;
  const auto spawn = [&](bool end) {
    game.Spawn<DurationDebugger>([&](DurationDebugger& one) {
      one.end = end;
      one.startLabel = "yard";
    });
    return std::exchange(game.log, {});
  };
  using Lines = std::vector<std::string>;
  EXPECT_EQ(spawn(false), Lines{"DurationDebugger: yard: Load start"});
  game.clock.Advance(1.5);
  EXPECT_EQ(spawn(true), Lines{"DurationDebugger: yard: Load took 1500ms"});
  EXPECT_EQ(spawn(true), Lines{"DurationDebugger: Load has not started"});
  spawn(false);
  EXPECT_EQ(spawn(false),
            (Lines{"DurationDebugger: Load already started. Ending and restarting",
                   "DurationDebugger: yard: Load took 0ms", "DurationDebugger: yard: Load start"}));
}
