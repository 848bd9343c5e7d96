/*
 * Tests how corners are bound to bones: weights are gathered per corner, put in order, numbered by
 * bone and finally written to a mesh that bends with them. Set and Of put weights in and read them
 * back in their stored order, which matters because only the first four count. The last test moves
 * the bones and compares the baked corners in the world.
 */
#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/meshes/RiggingUtils.h"

using namespace engine;
using namespace ElbrinExtra::RiggingUtils;

namespace {

class RiggingTest : public testing::Test {
 protected:
  using Weights = std::vector<std::pair<SceneObject*, float>>;
  Weights Of(int index) const {
    Weights weights;
    // The index must have influences, since the result is used without a check; for an unknown
    // index it is null.
    for (const auto& [bone, weight] : *data.GetInfluences(index)) weights.emplace_back(bone.Get(), weight);
    return weights;
  }
  void Set(int index, const Weights& weights) {
    data.ClearInfluence(index);
    for (const auto& [bone, weight] : weights) data.AddInfluence(index, bone, weight);
  }

  TestRuntime game;
  SceneObject *a = Spawn("a"), *b = Spawn("b"), *c = Spawn("c");
  VertexRigData data;
};

TEST_F(RiggingTest, WeightsAreTrimmedAndNormalized) {
  // Trimming sorts by weight and cuts where the sum reaches 1: after 0.75 there is room for 0.25
  // of the 0.5, and none for the third. A sum below 1, such as 0.7, is not raised.
  Set(0, {{b, 0.5f}, {a, 0.75f}, {c, 0.2f}});
  data.TrimInfluences(0);
  EXPECT_EQ(Of(0), (Weights{{a, 0.75f}, {b, 0.25f}}));
  Set(0, {{b, 0.3f}, {a, 0.4f}});
  data.TrimInfluences(0);
  EXPECT_EQ(Of(0), (Weights{{a, 0.4f}, {b, 0.3f}}));
  Set(0, {{a, 2}, {b, 2}});
  data.NormalizeInfluences(0);
  EXPECT_EQ(Of(0), (Weights{{a, 0.5f}, {b, 0.5f}}));
  // The negative weight is dropped and the rest adds up to 0, which must not be divided by.
  Set(0, {{a, 0}, {b, -0.1f}});
  data.NormalizeInfluences(0);
  EXPECT_EQ(Of(0), (Weights{{a, 0}}));
  EXPECT_EQ(data.GetInfluence(0, b), -1);
  EXPECT_EQ(data.GetInfluence(7, a), -1);
  data.TrimInfluences(7);
  EXPECT_FALSE(data.GetInfluences(7));
}

TEST_F(RiggingTest, TheFirstFourBonesCount) {
  VertexRigData other;
  SceneObject *d = Spawn("d"), *e = Spawn("e");
  for (SceneObject* bone : {a, b, c, d, e}) other.AddInfluence(1, bone, 0.2f);
  data.AddInfluence(0, e, 1);
  data.Append(other);
  const auto map = data.GenerateIndexMap();
  // Bones are numbered as they are first met: e by corner 0, the others by corner 1.
  EXPECT_EQ(map.array, (std::vector<Bone>{e, a, b, c, d}));
  const BoneWeight weight = CreateBoneWeight(*data.GetInfluences(1), map.dict);
  // The fifth bone is left out, and the weights of the other four are not raised to make up for
  // it: they add up to 0.8.
  EXPECT_EQ(weight, (BoneWeight{{1, 2, 3, 4}, {0.2f, 0.2f, 0.2f, 0.2f}}));
}

/// A pole of 2 m lies along x, below an object that is turned; its outer half hangs on the second bone.
TEST_F(RiggingTest, AMeshBendsWithItsBones) {
  const auto mesh = Make<Mesh>();
  mesh->Change().positions = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}};
  auto* renderer = Spawn("pole")->Add<SkinnedMeshRenderer>();
  renderer->Owner().SetPose({5, 0, 0}, FromEuler({0, 90, 0}));
  renderer->SetSharedMesh(mesh);
  // The bones must be in place before Rig, which takes their present poses as the ones at rest.
  a->SetPosition(renderer->Owner().ToWorld({0, 0, 0}));
  b->SetParent(a);
  b->SetPosition(renderer->Owner().ToWorld({1, 0, 0}));
  data.AddInfluence(0, a, 1);
  data.AddInfluence(1, a, 0.5f);
  data.AddInfluence(1, b, 0.5f);
  data.AddInfluence(2, b, 1);
  data.AddInfluence(9, c, 1);  // the mesh has no such corner
  Rig(*renderer, *mesh, data);
  // Bone c gets a pose too, though its corner is not in the mesh.
  ASSERT_EQ(mesh->Data().bindPoses.size(), 3u);

  const auto posed = Make<Mesh>();
  const auto corner = [&](std::size_t i) {
    // Baked again on each call, because the bones move in between.
    renderer->BakeTo(*posed);
    return renderer->Owner().ToWorld(posed->Data().positions[i]);
  };
  EXPECT_TRUE(Near(corner(2), {5, 0, -2})) << "it lies as it was made";
  // The outer end lies 1 along -z from the second bone, and the turn takes it to 1 below. The
  // middle corner sits on the bone itself, so it stays whatever its weights are.
  b->SetRotation(FromEuler({-90, 0, 0}) * b->Rotation());
  EXPECT_TRUE(Near(corner(0), {5, 0, 0}));
  EXPECT_TRUE(Near(corner(1), {5, 0, -1}));
  EXPECT_TRUE(Near(corner(2), {5, -1, -1})) << corner(2).y;
  a->SetPosition(a->Position() + glm::vec3(0, 3, 0));
  EXPECT_TRUE(Near(corner(2), {5, 2, -1}));
}

}  // namespace
