#include "engine/base/Vectors.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/BoxTransformation.h"
#include "utility/runtime/ChildToParentMatrix.h"

using ElbrinExtra::BoxTransformation;
using ElbrinExtra::Math3DUtils::ChildToParentMatrix;
using engine::SceneObject;
using glm::vec3;

namespace {

struct TransformGeometry : testing::Test {
  TestRuntime game;
  SceneObject* root = engine::Spawn("root");
  SceneObject* middle = engine::Spawn("middle", root);
  SceneObject* leaf = engine::Spawn("leaf", middle);

  TransformGeometry() {
    root->SetLocalPosition({5, 0, 1});
    root->SetLocalScale({2, 2, 2});
    middle->SetLocalPosition({1, 2, 3});
    middle->SetLocalEuler({0, 90, 0});
    leaf->SetLocalPosition({0, 0, 4});
    leaf->SetLocalScale({3, 1, 1});
  }

  static vec3 Through(const glm::mat4& matrix, vec3 point) { return vec3(matrix * glm::vec4(point, 1)); }
};

}  // namespace

TEST_F(TransformGeometry, MatrixLeadsFromAChildIntoAnObjectAboveIt) {
  EXPECT_EQ(ChildToParentMatrix(*leaf, *leaf, true), glm::mat4(1));
  EXPECT_EQ(ChildToParentMatrix(*leaf, *middle, false), glm::mat4(1));
  EXPECT_TRUE(Near(Through(ChildToParentMatrix(*leaf, *middle, true), {1, 0, 0}), {3, 0, 4}));
  EXPECT_TRUE(Near(Through(ChildToParentMatrix(*leaf, *root, true), {1, 0, 0}), {5, 2, 0}));
  EXPECT_TRUE(Near(Through(ChildToParentMatrix(*leaf, *root, false), {0, 0, 4}), {5, 2, 3}));

  root->SetLocalScale({0, 0, 0});  // as a popup that is not open yet
  EXPECT_TRUE(Near(Through(ChildToParentMatrix(*leaf, *root, true), {1, 0, 0}), {5, 2, 0}));
}

TEST_F(TransformGeometry, MatrixLeadsThroughTheWorldToAnyOtherObject) {
  SceneObject* other = engine::Spawn("other");
  other->SetLocalPosition({0, 0, 10});
  const vec3 point(1, 2, 3);
  EXPECT_TRUE(
      Near(Through(ChildToParentMatrix(*leaf, *other, true), point), leaf->ToWorld(point) - vec3(0, 0, 10)));
  EXPECT_TRUE(
      Near(Through(ChildToParentMatrix(*root, *leaf, true), root->ToLocal(leaf->Position())), {0, 0, 0}));
}

TEST_F(TransformGeometry, BoxGoesToTheWorldAndBack) {
  const BoxTransformation box{{1, 0, 0}, {2, 4, 6}, engine::FromEuler({0, 0, 90})};
  const BoxTransformation there = box.ToWorld(*middle);
  EXPECT_TRUE(Near(there.center, middle->ToWorld({1, 0, 0})));
  EXPECT_TRUE(Near(there.size, {4, 8, 12}));
  EXPECT_TRUE(engine::Same(there.orient, middle->Rotation() * box.orient));

  const BoxTransformation back = there.ToLocal(*middle);
  EXPECT_TRUE(Near(back.center, box.center));
  EXPECT_TRUE(Near(back.size, box.size));
  // Lying on its side, the first corner (low x, y and z) is at the right and low.
  EXPECT_TRUE(Near(back.GetCorners()[0], {3, -1, -3}));
}
