#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/utility/meshes/Facing.h"
#include "utility/meshes/GMGBuilder.h"

using namespace engine;
using namespace ElbrinExtra::GridMeshGround;

namespace {

/// How often the tops cover each column, and how high.
void CheckTops(const GMGBuilder::Data& data, const Mesh& mesh) {
  std::map<std::pair<int, int>, int> tops;
  const MeshData& body = mesh.Data();
  for (std::size_t i = 0; i < body.positions.size(); i += 4) {
    if (body.normals[i].y == 0) continue;
    const glm::vec3 low = body.positions[i] + glm::vec3(data.gridSize) * glm::vec3(0.5f, 0, 0.5f),
                    size = body.positions[i + 3] - body.positions[i];
    for (int x = 0; x < static_cast<int>(size.x); ++x) {
      for (int z = 0; z < static_cast<int>(size.z); ++z) {
        const int column = static_cast<int>(low.x) + x, row = static_cast<int>(low.z) + z;
        EXPECT_EQ(data.GetHeight(column, row), static_cast<int>(low.y));
        ++tops[{column, row}];
      }
    }
  }
  EXPECT_EQ(static_cast<int>(tops.size()), data.gridSize.x * data.gridSize.z);
  for (const auto& [column, count] : tops) EXPECT_EQ(count, 1);
}

}  // namespace

TEST(Ground, IsCoveredOnceAndHasNoGaps) {
  GMGBuilder::Data data;
  const auto build = [&data] {
    const auto mesh = GMGMeshBuilder::Build(data);
    CheckTops(data, *mesh);
    return CheckFaces(mesh->Data());
  };
  EXPECT_FLOAT_EQ(build(), 100 + 40) << "one top and four walls";
  EXPECT_EQ(GMGMeshBuilder::Build(data)->Data().positions.size(), 20u);
  data.SetHeight(4, 5, 2);
  EXPECT_FLOAT_EQ(build(), 100 + 40 + 4);
  data.SetHeight(4, 5, -1);
  EXPECT_TRUE(data.heights.empty());
  Random random(2);
  data.gridSize = {7, 5, 9};
  float walls = 0;
  for (int x = 0; x < 7; ++x) {
    for (int z = 0; z < 9; ++z) data.SetHeight(x, z, random.Range(0, 6));
  }
  const auto height = [&data](int x, int z) {
    return data.IsInGrid({x, 0, z}) ? static_cast<float>(data.GetHeight(x, z)) : 0;
  };
  for (int x = 0; x <= 7; ++x) {
    for (int z = 0; z <= 9; ++z)
      walls += std::abs(height(x, z) - height(x - 1, z)) + std::abs(height(x, z) - height(x, z - 1));
  }
  EXPECT_FLOAT_EQ(build(), 63 + walls);
  EXPECT_TRUE(data.AreAllSlotsModified());
  EXPECT_EQ(data.GetMaxHeight(), 5);
}

TEST(Ground, ReplacesTheMeshThatItBuiltBefore) {
  TestRuntime game;
  auto* builder = game.Spawn<GMGBuilder>("ground");
  EXPECT_FALSE(builder->Build());
  EXPECT_TRUE(game.HasLogged("No GMGHub"));
  auto* hub = builder->Owner().Add<GMGHub>();
  hub->Setup();
  EXPECT_EQ(hub->builder, builder);
  const auto drawn = Make<Mesh>();
  hub->mr->SetSharedMesh(drawn);
  const Ref<Mesh> first = builder->Build(), second = builder->Build();
  EXPECT_FALSE(first);
  EXPECT_TRUE(drawn->IsAlive());
  EXPECT_EQ(hub->mr->SharedMesh(), second.Get());
  EXPECT_EQ(hub->mc->SharedMesh(), second.Get());
  EXPECT_TRUE(second->Name().starts_with("gmg-temp-"));
}
