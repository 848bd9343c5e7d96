#include "progression/EmojiBubbles.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

TEST(EmojiTimer, ShowsItsBubbleNowAndThenAlsoAfterItWasOff) {
  TestRuntime game;
  engine::SceneObject* bubble = engine::Spawn("bubble");
  auto* timer = game.Spawn<EmojiTimer>([&](EmojiTimer& one) {
    one.activator = bubble;
    one.intervalRange = {6, 6};
    one.showRange = {2, 2};
  });
  game.Run(3);
  timer->SetEnabled(false);
  timer->SetEnabled(true);
  for (int round = 0; round < 3; ++round) {
    game.Run(4);
    EXPECT_FALSE(bubble->ActiveSelf()) << round;
    game.Run(3);
    EXPECT_TRUE(bubble->ActiveSelf()) << round;
    game.Run(1);
  }
}
