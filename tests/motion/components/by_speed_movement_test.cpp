/*
 * Sends a worker to places and angles and checks, by the simulated clock, in which order he walks
 * and turns and when his callback comes. At 5 m and 90 degrees a second each leg has a known
 * length in time, and the checks lie just before and after its end. The callbacks append letters
 * to one string, which shows which commands have ended, how often and in what order. A last test
 * lets an AnimationHelper play states on an animator and records what it reports.
 */
#include "motion/components/BySpeedMovement.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "motion/components/AnimationHelper.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace Tavomir;

namespace {

/// A worker at a height of 1 m who looks forwards, and makes 5 m and 90 degrees in a second.
class BySpeedMovementTest : public testing::Test {
 protected:
  BySpeedMovementTest() {
    worker->SetAngularSpeed(90);
    worker->Owner().SetPosition({0, 1, 0});
  }
  // The letter lands in seen when the command ends, so a command that was replaced or broken off
  // leaves no trace there.
  BySpeedMovement::Action Say(char what) {
    return [this, what] { seen += what; };
  }
  glm::vec3 Pos() const { return worker->Owner().Position(); }
  float Yaw() const { return worker->Owner().Euler().y; }

  TestRuntime game;
  BySpeedMovement* worker = game.Spawn<BySpeedMovement>();
  std::string seen;
};

}  // namespace

TEST_F(BySpeedMovementTest, GoesSidewaysFirstThenForwardsThenTurns) {
  // The 10 m sideways take 2 s and the 5 m forwards 1 s. The callback still waits for the final
  // turn to 90 degrees, another second, and so comes at about 4 s. The height of 7 in the target
  // is ignored: he stays at 1.
  worker->MoveSnapToRelativeAxisOrMoveTo({10, 7, 5}, {0, 90, 0}, Say('a'));
  game.Run(2);
  EXPECT_TRUE(Near(Pos(), {10, 1, 0}, 1e-3f));
  EXPECT_NEAR(Yaw(), 90, 0.1f);
  game.Run(1.1);
  EXPECT_TRUE(Near(Pos(), {10, 1, 5}, 1e-3f));
  EXPECT_EQ(seen, "");
  game.Run(1.2);
  EXPECT_NEAR(Yaw(), 90, 0.1f);
  EXPECT_EQ(seen, "a");
}

TEST_F(BySpeedMovementTest, GoesStraightAheadWithoutTurning) {
  // The angles 5, 45 and so on to 325 are nine, hence the nine letters. Each walk takes 2 s of the
  // 2.5 s stepped, and the angle is checked at every step, since a slanting way must not be split
  // into a sideways and a forward leg.
  for (float yaw = 5; yaw < 360; yaw += 40) {
    worker->Owner().SetEuler({0, yaw, 0});
    worker->MoveSnapToRelativeAxisOrMoveTo(Pos() + worker->Owner().Forward() * 10.0f, {0, yaw, 0}, Say('a'));
    for (int i = 0; i < 25; ++i) {
      game.Step(0.1f);
      EXPECT_NEAR(Yaw(), yaw, 0.1f);
    }
  }
  EXPECT_EQ(seen, "aaaaaaaaa");
}

TEST_F(BySpeedMovementTest, WalksAndThenTurns) {
  worker->MoveToTargetThenRotate({10, 1, 0}, {0, 180, 0}, Say('a'));
  // He looks along his way, at 90 degrees, for 2 s, then needs 1 s for the other 90, so the
  // callback is due at 3 s, between the checks at 2.9 s and 3.2 s.
  game.Run(2);
  EXPECT_NEAR(Yaw(), 90, 0.1f);
  game.Run(0.9);
  EXPECT_EQ(seen, "");
  game.Run(0.3);
  EXPECT_NEAR(Yaw(), 180, 0.1f);
  EXPECT_EQ(seen, "a");
}

TEST_F(BySpeedMovementTest, TurnsAndThenWalks) {
  worker->RotateThenMoveToTarget({10, 1, 0}, {0, 90, 0}, Say('a'));
  game.Run(1);
  EXPECT_TRUE(Near(Pos(), {0, 1, 0}));
  game.Run(2.1);
  EXPECT_TRUE(Near(Pos(), {10, 1, 0}));
  EXPECT_EQ(seen, "a");
}

TEST_F(BySpeedMovementTest, TurnsOnTheWay) {
  // The 20 m take 4 s and the turn is spread over them, so halfway he has made 45 of the 90
  // degrees.
  worker->RotateAndMoveToTarget({20, 1, 0}, {0, 90, 0}, Say('a'), false, true);
  game.Run(2);
  EXPECT_NEAR(Yaw(), 45, 0.1f);
  game.Run(2);
  EXPECT_EQ(seen, "a");
  worker->RotateAndMoveToTarget({0, 1, 0}, {0, 0, 0}, Say('b'), true, false);
  game.Run(1);
  EXPECT_NEAR(Yaw(), 90, 0.1f);  // not yet
  game.Run(1.2);
  EXPECT_NEAR(Yaw(), 0, 0.1f);
}

TEST_F(BySpeedMovementTest, TakesTheSpeedOrTheTimeThatItIsGiven) {
  worker->MoveToTarget({10, 1, 0}, Say('a'), true);
  game.Run(1);
  EXPECT_NEAR(Pos().x, 5, 1e-3f);
  // He is at x = 5, so 10 m remain, which take 1 s at the given speed of 10.
  worker->MoveToTarget({15, 1, 0}, Say('b'), false, 10);  // the first command is off
  game.Run(1.1);
  EXPECT_EQ(seen, "b");
  worker->MoveToTargetByTime({0, 1, 0}, Say('c'), false, 3);
  game.Run(2.9);
  EXPECT_EQ(seen, "b");
  // Switching the object off ends the command for good: it would have been over 0.1 s later, but
  // its callback does not come after the object is back.
  worker->Owner().SetActive(false);
  worker->Owner().SetActive(true);
  game.Run(1);
  EXPECT_EQ(seen, "b");
}

namespace {

class Heard : public Object, public AnimationHelper::AnimationChangedCallback {
 public:
  void OnAnimation(int animationClip) override { clips.push_back(animationClip); }
  std::vector<int> clips;
};

}  // namespace

TEST(AnimationHelper, PlaysAndTellsOnlyChanges) {
  TestRuntime game;
  const auto controller = Make<AnimatorController>();
  controller->layers.resize(1);
  for (const char* name : {"idle", "walk"}) controller->layers[0].states.emplace_back().name = name;
  auto* animator = game.Spawn<Animator>([&](Animator& a) { a.SetController(controller); });
  Heard heard;
  AnimationHelper helper;
  helper.Init(animator, &heard);
  helper.Update();
  helper.SetAnimation("walk");
  helper.SetAnimation("walk");
  helper.Update();
  helper.Update();
  game.Run(1);
  EXPECT_TRUE(animator->CurrentState().IsName("walk"));
  // The 0 comes from the first Update(), before an animation was set. Setting the same one twice
  // and updating again adds a single entry.
  EXPECT_EQ(heard.clips, (std::vector<int>{0, AnimationName("walk").Hash()}));
}
