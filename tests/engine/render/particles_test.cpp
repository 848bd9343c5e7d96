/*
 * Runs particle systems in small steps of time and checks how many particles live, where they are
 * and what state the system reports. Lifetimes are chosen so that the counts come out exactly.
 */
#include <gtest/gtest.h>

#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

TEST(ParticleSystem, GivesOutBurstsAndAStreamAndDiesOut) {
  TestRuntime game;
  auto* smoke = game.Spawn<ParticleSystem>([](ParticleSystem& p) {
    p.duration = 1;
    p.loops = false;
    p.rate = 10;
    p.bursts = {{0.5f, 20}};
    p.lifetime = {2, 2};
  });
  game.Run(0.4, 0.1f);
  // 10 a second for 0.4 s; the burst at 0.5 s is still to come.
  EXPECT_EQ(smoke->Particles().size(), 4u);
  game.Run(0.8, 0.1f);
  // 10 from the stream and 20 from the burst. Giving out ended at 1 s, but the particles live for
  // 2 s, so the system is not done yet.
  EXPECT_EQ(smoke->Particles().size(), 30u);
  EXPECT_FALSE(smoke->IsEmitting());
  EXPECT_FALSE(smoke->IsDone());
  EXPECT_FALSE(smoke->IsStopped());
  game.Run(2, 0.1f);
  EXPECT_TRUE(smoke->IsDone());
  EXPECT_TRUE(smoke->IsStopped());
}

TEST(ParticleSystem, PausesStopsAndClearsAloneOrWithChildren) {
  TestRuntime game;
  auto* parent = game.Spawn<ParticleSystem>();
  auto* child = Spawn("child", &parent->Owner())->Add<ParticleSystem>();
  game.Run(0.5);
  // False leaves the children out, so the child goes on growing.
  parent->Pause(false);
  const std::size_t paused = parent->Particles().size();
  game.Run(0.3);
  EXPECT_EQ(parent->Particles().size(), paused);
  EXPECT_GT(child->Particles().size(), paused);
  parent->Play();
  EXPECT_TRUE(parent->IsEmitting());

  parent->Stop();
  EXPECT_FALSE(child->IsEmitting());
  EXPECT_FALSE(child->IsDone());
  parent->Clear();
  game.Run(0.1);
  EXPECT_TRUE(parent->IsDone());
  EXPECT_TRUE(child->IsStopped());

  child->Owner().SetActive(false);
  parent->Play();
  parent->Stop(false);
  // Stop(false) reached the parent alone; the hidden child must not keep it from being done.
  EXPECT_TRUE(parent->IsDone());  // what is hidden gives out nothing
}

TEST(ParticleSystem, GivesOutByTheWayThatItMoves) {
  TestRuntime game;
  auto* dust = game.Spawn<ParticleSystem>([](ParticleSystem& p) {
    p.rate = 0;
    p.ratePerMetre = 2;
    p.lifetime = {99, 99};
  });
  game.Run(1);
  EXPECT_TRUE(dust->Particles().empty());
  const auto drive = [&] {
    for (int i = 0; i < 10; ++i) {
      dust->Owner().SetPosition(dust->Owner().Position() + glm::vec3(0, 0, 0.5f));
      game.Step(0.1f);
    }
  };
  drive();
  // Ten steps of 0.5 m are 5 m, at 2 particles per metre.
  EXPECT_EQ(dust->Particles().size(), 10u);
  dust->Stop();
  drive();
  // The 5 m covered while stopped must not be made up for now, or there would be 20.
  dust->Play();
  game.Run(1);
  EXPECT_EQ(dust->Particles().size(), 10u);
}

TEST(ParticleSystem, FallsDownWhereverItsObjectLooks) {
  TestRuntime game;
  for (const bool inWorld : {true, false}) {
    auto* sparks = game.Spawn<ParticleSystem>([inWorld](ParticleSystem& p) {
      p.inWorld = inWorld;
      p.rate = 0;
      p.speed = {0, 0};
      p.lifetime = {9, 9};
      p.gravity = 4;
    });
    sparks->Owner().SetEuler({-90, 0, 0});
    sparks->Emit(1);
    game.Run(1, 0.1f);
    // One particle is alive, so the middle of the bounds is its place. It falls about 4 / 2 = 2 m
    // in a second; gravity along the object's turned axes would move it in z instead.
    const glm::vec3 at = sparks->WorldBounds().center;
    EXPECT_LT(at.y, -1.5f) << inWorld;
    EXPECT_NEAR(at.z, 0, 1e-3f) << inWorld;
  }
}
