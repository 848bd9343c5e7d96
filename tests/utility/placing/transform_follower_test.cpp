#include "utility/placing/TransformFollower.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::TransformFollower;
using ElbrinExtra::UpdateType;

TEST(TransformFollower, TakesOverWhatItIsTold) {
  TestRuntime game;
  SceneObject* room = Spawn("room");
  room->SetPosition({10, 0, 0});
  SceneObject* guide = Spawn("guide", room);
  auto* follower = game.Spawn<TransformFollower>([&](TransformFollower& f) { f.target = guide; });
  guide->SetLocalPosition({1, 2, 3});
  guide->SetLocalEuler({0, 90, 0});
  guide->SetLocalScale(glm::vec3(2));

  SceneObject& own = follower->Owner();
  game.Step(0.1f);
  EXPECT_EQ(own.Position(), glm::vec3(11, 2, 3));
  EXPECT_TRUE(Same(own.Rotation(), glm::quat(1, 0, 0, 0)));
  EXPECT_EQ(own.LocalScale(), glm::vec3(1));

  follower->localSpace = true;
  follower->Set(true, true, true);
  game.Step(0.1f);
  EXPECT_EQ(own.Position(), glm::vec3(1, 2, 3));
  EXPECT_TRUE(Same(own.Rotation(), guide->Rotation()));
  EXPECT_EQ(own.LocalScale(), glm::vec3(2));

  follower->SetEnabled(false);
  guide->SetLocalPosition({0, 0, 0});
  game.Step(0.1f);
  EXPECT_EQ(own.Position(), glm::vec3(1, 2, 3));
  Destroy(guide);
  follower->SetEnabled(true);
  game.Step(0.1f);
  EXPECT_EQ(own.Position(), glm::vec3(1, 2, 3));
}

TEST(TransformFollower, ChasesSmoothlyInEachPass) {
  for (const UpdateType pass : {UpdateType::Normal, UpdateType::Late, UpdateType::Fixed}) {
    TestRuntime game;
    SceneObject* guide = Spawn("guide");
    guide->SetPosition({10, 0, 0});
    auto* follower = game.Spawn<TransformFollower>([&](TransformFollower& f) {
      f.target = guide;
      f.time = 0.5f;
      f.updateType = pass;
    });
    float last = 0;
    for (int frame = 0; frame < 20; ++frame) {
      game.Step(0.02f);
      const float now = follower->Owner().Position().x;
      EXPECT_GT(now, last);
      EXPECT_LT(now - last, 1.5f);
      last = now;
    }
    game.Run(2);
    EXPECT_NEAR(follower->Owner().Position().x, 10, 0.05f);
  }
}

TEST(TransformFollower, GoesThereOnceWhenItIsCalled) {
  TestRuntime game;
  SceneObject* guide = Spawn("guide");
  guide->SetPosition({10, 0, 0});
  auto* follower = game.Spawn<TransformFollower>([&](TransformFollower& f) { f.target = guide; });
  follower->SetEnabled(false);
  follower->DoFollowTimed(1);
  game.Run(0.6);
  EXPECT_GT(follower->Owner().Position().x, 5);
  EXPECT_LT(follower->Owner().Position().x, 10);
  game.Run(0.5);
  EXPECT_EQ(follower->Owner().Position().x, 10);
}
