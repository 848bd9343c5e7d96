#include <gtest/gtest.h>

#include <set>

#include "tests/TestRuntime.h"
#include "utility/runtime/RandomTools.h"
#include "utility/runtime/SerializableVector.h"
#include "utility/runtime/TransformUtilities.h"
#include "utility/runtime/VectorExtensions.h"

using namespace Extensions;
using glm::vec3;

TEST(VectorText, IsWrittenAndReadBack) {
  EXPECT_EQ(ToSerializeString(vec3(1, 0.5f, -2)), "1|0.5|-2");
  const glm::vec4 odd(1 / 3.0f, 1e-20f, 3e38f, 16777215);
  EXPECT_EQ(ToVector4(ToSerializeString(odd)), odd);
  const struct {
    const char* text;
    vec3 value;
  } cases[] = {{"1|2", {}}, {"", {}}, {"1|x|3", {1, 0, 3}}, {"1|2|3|4", {1, 2, 3}}, {" 1 |2||", {1, 2, 0}}};
  for (const auto& c : cases) EXPECT_EQ(ToVector3(c.text), c.value) << c.text;
  EXPECT_EQ(ToVector2(""), glm::vec2(0));
  EXPECT_EQ(vec3(ElbrinExtra::SerializableVector3(vec3(1, 2, 3))), vec3(1, 2, 3));
}

TEST(TransformUtilities, ProjectAndTurn) {
  using namespace Tavomir::Utilities;
  EXPECT_EQ(ProjectionAlongYAxis({1, 2, 3}, 5), vec3(1, 5, 3));
  EXPECT_EQ(ProjectionPointOnVector({3, 4, 0}, {2, 0, 0}), vec3(3, 0, 0));
  EXPECT_LT(glm::distance(RotatePointAroundPivot({1, 0, 1}, {1, 0, 0}, {0, 90, 0}), vec3(2, 0, 0)), 1e-6f);
  const TestRuntime game;
  engine::SceneObject* parent = engine::Spawn("parent");
  engine::SceneObject* child = engine::Spawn("child", parent);
  parent->SetPosition({5, 0, 0});
  child->SetPosition({1, 2, 3});
  engine::SceneObject* object = engine::Spawn("object");
  CopyTransform(*object, *child);
  EXPECT_EQ(object->Parent(), parent);
  EXPECT_LT(glm::distance(object->Position(), vec3(1, 2, 3)), 1e-5f);
  AttachToParent(*object, child);
  EXPECT_EQ(object->LocalPosition(), vec3(0));
}

TEST(RandomTools, PicksEachValueAtMostOnce) {
  engine::Random random(3);
  const std::vector values{1, 2, 3, 4};
  for (const int count : {0, 2, 4, 9, -1}) {
    const auto picked = Tavomir::RandomTools::PickRandom(values, count, random);
    EXPECT_EQ(picked.size(), static_cast<std::size_t>(std::clamp(count, 0, 4)));
    EXPECT_EQ(std::set(picked.begin(), picked.end()).size(), picked.size());
  }
  EXPECT_TRUE(Tavomir::RandomTools::PickRandom(std::vector<int>(), 3, random).empty());
}
