#include "motion/SimpleMover.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/TweenSpeedup.h"

using namespace engine;
using namespace ElbrinExtra;
using namespace ElbrinExtra::Pathing;

namespace {

/// Writes down what a move tells: s, c and k for start, complete and kill.
class SimpleMoverTest : public testing::Test {
 protected:
  SimpleMoverTest() {
    params->onStart = {mover, [this] { seen += 's'; }};
    params->onComplete = {mover, [this] { seen += 'c'; }};
    params->onKill = {mover, [this] { seen += 'k'; }};
    params->onUpdate = {mover, [this](float ratio) { lastRatio = ratio; }};
    game.Step(0.1f);
  }
  float X() const { return mover->Owner().Position().x; }

  TestRuntime game;
  SimpleMover* mover = game.Spawn<SimpleMover>();
  std::shared_ptr<SimpleMover::MoveParams> params = std::make_shared<SimpleMover::MoveParams>();
  std::string seen;
  float lastRatio = -1;
};

}  // namespace

TEST_F(SimpleMoverTest, MovesAtItsSpeedAndKeepsTheFinishedMove) {
  mover->MoveTo({10, 0, 0}, params);
  EXPECT_TRUE(mover->IsMoving());
  game.Run(1);
  EXPECT_NEAR(X(), 5, 1e-4f);
  EXPECT_NEAR(mover->CurrentDistance(), 5, 1e-4f);
  EXPECT_NEAR(lastRatio, 0.5f, 1e-5f);
  game.Run(1);
  EXPECT_EQ(X(), 10);
  EXPECT_FALSE(mover->IsMoving());
  EXPECT_EQ(mover->ActiveTweens().size(), 1u);
  EXPECT_EQ(seen, "sc");
  mover->Stop();
  EXPECT_EQ(seen, "sck");
  EXPECT_TRUE(mover->ActiveTweens().empty());
}

TEST_F(SimpleMoverTest, FollowsTheSpeedupOfItsObject) {
  mover->Owner().Add<TweenSpeedup>([](TweenSpeedup& speedup) { speedup.SetTimeScale(2); });
  mover->MoveTo({10, 0, 0});
  game.Run(0.5);
  EXPECT_NEAR(X(), 5, 1e-4f);
}

TEST_F(SimpleMoverTest, StoppedMovesNeverComplete) {
  mover->MoveTo({10, 0, 0}, params);
  game.Run(1);
  mover->Stop();
  game.Run(2);
  EXPECT_NEAR(X(), 5, 1e-4f);
  EXPECT_EQ(seen, "sk");
}

TEST_F(SimpleMoverTest, MapsTheWayAsItsParametersSay) {
  struct Case {
    const char* name;
    std::function<void(SimpleMover::MoveParams&)> set;
    std::vector<float> after;  // each half second of a way that takes one
    float facing;              // at 0.5 s
  };
  const Case cases[] = {
      {"there and back",
       [](auto& p) {
         p.repeats = 3;
         p.repeatType = LoopType::BackAndForth;
       },
       {2.5f, 5, 2.5f, 0, 2.5f, 5, 5},
       1},
      {"again and again", [](auto& p) { p.repeats = -1; }, {2.5f, 0, 2.5f, 0, 2.5f}, 1},
      {"backwards", [](auto& p) { p.flip = true; }, {2.5f, 0, 0}, -1},
      {"beyond the end", [](auto& p) { p.offset = 9; }, {5, 5}, 1},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    *params = {};
    c.set(*params);
    mover->MoveBetween({0, 0, 0}, {5, 0, 0}, params);
    float at = 0;
    for (const float x : c.after) {
      game.Run(0.5);
      EXPECT_NEAR(X(), x, 1e-3f) << "after " << (at += 0.5f);
      if (at == 0.5f) {
        EXPECT_TRUE(Near(mover->targetForward, {c.facing, 0, 0}));
      }
    }
    mover->Stop();
  }
  EXPECT_NEAR(mover->CurrentDistanceRatio(), 14 / 5.0f, 1e-4f);  // which is told as it is
}

TEST_F(SimpleMoverTest, TurnsAtItsTurnSpeedUntilItLooksThere) {
  for (const glm::vec3 to : {glm::vec3(1, 0, 0), glm::vec3(0.36f, 0, -0.8f), glm::vec3(-0.36f, 0, 0.8f)}) {
    mover->SetTargetForward(to);
    EXPECT_TRUE(mover->IsRotating());
    game.Run(1, 0.02f);
    EXPECT_FALSE(mover->IsRotating());
    EXPECT_TRUE(Near(mover->Owner().Forward(), glm::normalize(to)));
    EXPECT_TRUE(Near(mover->Owner().Up(), {0, 1, 0}));
  }
  mover->Owner().SetEuler({0, 0, 0});
  mover->SetTargetForward({1, 0, 0});
  game.Run(0.1, 0.02f);
  EXPECT_NEAR(mover->Owner().Euler().y, 27, 0.01f);
  mover->SetSelfRotate(false);
  game.Run(1);
  EXPECT_NEAR(mover->Owner().Euler().y, 27, 0.01f);
  EXPECT_FALSE(mover->IsRotating());
}

TEST_F(SimpleMoverTest, IgnoresPlacesAndDirectionsThatAreNone) {
  mover->SetTargetForward({1, 0, 0});
  for (const glm::vec3 none : {glm::vec3(0), glm::vec3(NAN, 0, 0), glm::vec3(INFINITY, 0, 0)}) {
    mover->SetTargetForward(none);
  }
  mover->SetPosition({NAN, 0, 0});
  EXPECT_EQ(mover->targetForward, glm::vec3(1, 0, 0));
  EXPECT_EQ(X(), 0);
  mover->MoveTo({0, 0, 0}, params);
  game.Run(0.2);
  EXPECT_EQ(mover->targetForward, glm::vec3(1, 0, 0));
  EXPECT_EQ(seen, "sc");
}

TEST_F(SimpleMoverTest, RestsWhileItIsDisabledOrStops) {
  mover->MoveTo({10, 0, 0}, params);
  game.Run(1);
  mover->SetEnabled(false);
  game.Run(1);
  EXPECT_TRUE(mover->IsMoving());
  EXPECT_NEAR(X(), 5, 1e-4f);
  mover->SetEnabled(true);
  game.Run(0.5);
  EXPECT_NEAR(X(), 7.5f, 1e-4f);
  mover->stopOnDisabled = true;
  mover->Owner().SetActive(false);
  EXPECT_FALSE(mover->IsMoving());
  EXPECT_EQ(seen, "sk");
}

TEST_F(SimpleMoverTest, ItsMovesEndWithIt) {
  params->onKill = {&mover->Owner(), [this] { mover->MoveTo({0, 0, 10}); }};
  mover->MoveTo({10, 0, 0}, params);
  game.Run(0.5);
  SceneObject& object = mover->Owner();
  const TweenId id(mover);
  Destroy(mover);
  EXPECT_FALSE(Tweens::IsAlive(id));
  game.Run(1);
  EXPECT_TRUE(Near(object.Position(), {2.5f, 0, 0}));
}
