#include "app/view/HideOnCollide.h"

#include <gtest/gtest.h>

#include "engine/physics/Collider.h"
#include "tests/TestRuntime.h"

TEST(HideOnCollide, HidesThingsWhileTheOneThatItKnowsIsThere) {
  TestRuntime game;
  auto* roof = engine::Spawn("roof");
  game.Spawn<HideOnCollide>([&](HideOnCollide& hide) {
    hide.colliderName = "visitor";
    hide.targets = {roof, nullptr};
  });
  const auto comes = [&](std::string_view name) {
    auto* other = engine::Spawn(name);
    other->SetPosition({50, 0, 0});
    other->Add<engine::BoxCollider>();
    game.Run(0.1f);
    other->SetPosition({0.5f, 0, 0});
    game.Run(0.1f);
    return other;
  };
  comes("stranger");
  EXPECT_TRUE(roof->IsActive());
  engine::SceneObject* visitor = comes("visitor");
  EXPECT_FALSE(roof->IsActive());
  visitor->SetPosition({50, 0, 0});
  game.Run(0.1f);
  EXPECT_TRUE(roof->IsActive());
}
