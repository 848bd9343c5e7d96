#include "utility/presentation/ColliderExtensions.h"

#include <gtest/gtest.h>

#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(ColliderExtensions, MeasureColliders) {
  TestRuntime game;
  SceneObject* object = Spawn("crate");
  object->SetPosition({10, 0, 0});
  object->Add<BoxCollider>();
  object->Add<SphereCollider>([](SphereCollider& s) { s.SetCenter({2, 0, 0}); });
  EXPECT_EQ(ObjectUtils::GetColliderBounds(*object, false),
            Bounds::Between({9.5f, -0.5f, -0.5f}, {12.5f, 0.5f, 0.5f}));
  EXPECT_EQ(ObjectUtils::GetCollider2DBounds(*object, false), Bounds());
  auto* flat = object->Add<BoxCollider2D>();
  flat->size = {2, 4};
  EXPECT_EQ(ObjectExtensions::GetLocalCorners(*flat)[1], glm::vec2(-1, 2));
  EXPECT_EQ(ObjectExtensions::GetWorldCorners(*flat)[3], glm::vec2(11, -2));
}

TEST(PhysicsUtils, FindsTheNearestAndTheFirstOfEquals) {
  TestRuntime game;
  std::vector<Collider*> colliders;
  for (const float z : {5.5f, 3.5f, 3.5f}) {
    colliders.push_back(game.Spawn<BoxCollider>());
    colliders.back()->Owner().SetPosition({0, 0, z});
  }
  RaycastHit hit;
  const Ray ray;
  EXPECT_TRUE(PhysicsUtils::RaycastShortest(ray, hit, colliders));
  EXPECT_EQ(hit.collider.Get(), colliders[1]);
  EXPECT_FLOAT_EQ(hit.distance, 3);
  EXPECT_FALSE(PhysicsUtils::RaycastShortest(ray, hit, colliders, 2));
  EXPECT_FALSE(hit.collider);
  EXPECT_EQ(hit.point, glm::vec3(0));
}

TEST(Extensions, AverageNormalLeadsAwayFromWhatIsTouched) {
  TestRuntime game;
  auto* ball = game.Spawn<SphereCollider>();
  auto* floor = game.Spawn<BoxCollider>([](BoxCollider& b) { b.SetSize({10, 1, 10}); });
  ball->Owner().SetPosition({0, 0.95f, 0});
  EXPECT_TRUE(Near(Extensions::AverageNormal(Collision::Of(*ball, *floor)), {0, 1, 0}));
  EXPECT_TRUE(Near(Extensions::AverageNormal(Collision::Of(*floor, *ball)), {0, -1, 0}));
  ball->Owner().SetPosition({0, 3, 0});
  EXPECT_EQ(Extensions::AverageNormal(Collision::Of(*ball, *floor)), glm::vec3(0));
}
