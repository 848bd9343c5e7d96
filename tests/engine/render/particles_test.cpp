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
  EXPECT_EQ(smoke->Particles().size(), 4u);
  game.Run(0.8, 0.1f);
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
  EXPECT_EQ(dust->Particles().size(), 10u);
  dust->Stop();
  drive();
  dust->Play();
  game.Run(1);
  EXPECT_EQ(dust->Particles().size(), 10u);
}
