#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace engine;

TEST(Input, ChangesOnlyBetweenFramesAndLosesNoQuickTap) {
  TestRuntime game;
  Input& input = Input::Current();
  input.Press({10, 20});
  input.Move({30, 20});
  input.Release();
  EXPECT_TRUE(input.Fingers().empty());

  game.Step(0.1f);
  ASSERT_EQ(input.Fingers().size(), 1u);
  EXPECT_EQ(input.Fingers()[0].phase, FingerPhase::Down);
  EXPECT_EQ(input.Fingers()[0].position, glm::vec2(10, 20));
  game.Step(0.1f);
  EXPECT_EQ(input.Fingers()[0].phase, FingerPhase::Up);
  EXPECT_EQ(input.Fingers()[0].Delta(), glm::vec2(20, 0));
  EXPECT_EQ(input.Fingers()[0].start, glm::vec2(10, 20));
  EXPECT_NEAR(input.Fingers()[0].age, 0.1f, 1e-5f);
  game.Step(0.1f);
  EXPECT_TRUE(input.Fingers().empty());
}

TEST(Input, KeepsFingersApart) {
  TestRuntime game;
  Input& input = Input::Current();
  input.Press({0, 0}, 1);
  input.Press({100, 0}, 2);
  game.Step(0.1f);
  input.Release(1);
  input.Move({50, 0}, 2);
  game.Step(0.1f);
  ASSERT_EQ(input.Fingers().size(), 2u);
  EXPECT_FALSE(input.Find(1)->IsDown());
  EXPECT_EQ(input.Find(2)->phase, FingerPhase::Moved);
  game.Step(0.1f);
  EXPECT_FALSE(input.Find(1));
  EXPECT_EQ(input.Find(2)->phase, FingerPhase::Held);
}

TEST(Input, TellsKeysTextAndWheelForOneFrame) {
  TestRuntime game;
  Input& input = Input::Current();
  input.PressKey(Key::Escape);
  input.Type("a");
  input.Type("ß");
  input.Scroll({0, 1});
  input.Scroll({0, 2});
  game.Step(0.1f);
  EXPECT_TRUE(input.WentDown(Key::Escape) && input.IsHeld(Key::Escape));
  EXPECT_EQ(input.Typed(), "aß");
  EXPECT_EQ(input.Wheel(), glm::vec2(0, 3));
  input.ReleaseKey(Key::Escape);
  game.Step(0.1f);
  EXPECT_FALSE(input.WentDown(Key::Escape) || input.IsHeld(Key::Escape));
  EXPECT_TRUE(input.WentUp(Key::Escape));
  EXPECT_EQ(input.Typed(), "");
  EXPECT_EQ(input.Wheel(), glm::vec2(0, 0));
}
