/*
 * Tests drawers that fill an outline with a flat mesh and share it with others of the same
 * outline. Draw makes a drawer and runs one step, in which it bakes by itself; Bake does so again
 * by hand. The tests watch the meshes through a Ref, which does not keep them alive, and so can
 * tell when the last user has let go.
 */
#include <gtest/gtest.h>

#include "engine/render/MeshRenderer.h"
#include "tests/TestRuntime.h"
#include "utility/meshes/CachedMeshDrawer.h"

using namespace engine;
using ElbrinExtra::Shadows::CachedMeshDrawer;

namespace {

const std::vector<glm::vec3> kSquare{{0, 5, 0}, {0, 0, 4}, {4, 1, 4}, {4, 0, 0}};

CachedMeshDrawer* Draw(TestRuntime& game, const std::vector<glm::vec3>& points, bool reversed = false) {
  SceneObject* object = Spawn("shadow");
  object->Add<MeshRenderer>();
  auto* drawer = object->Add<CachedMeshDrawer>([&](CachedMeshDrawer& one) {
    one.path.points = points;
    one.reverseTriangles = reversed;
  });
  game.Step(0.1f);
  return drawer;
}

}  // namespace

TEST(MeshDrawer, DrawsAFlatMeshThatFacesUp) {
  TestRuntime game;
  CachedMeshDrawer* drawer = Draw(game, kSquare);
  drawer->holes = {{{{1, 0, 1}, {1, 0, 2}, {2, 0, 2}}, false}, {{{3, 0, 3}, {3, 0, 1}}, false}};
  drawer->Bake();
  const MeshData& data = drawer->MF()->SharedMesh()->Data();
  float area = 0;
  for (std::size_t i = 0; i < data.triangles[0].size(); i += 3) {
    const glm::vec3 a = data.positions[data.triangles[0][i]], b = data.positions[data.triangles[0][i + 1]],
                    c = data.positions[data.triangles[0][i + 2]];
    // Half the y of the cross product is the area seen from above, and a triangle that faces down
    // would count as negative. The heights of the outline do not matter: 4 * 4 = 16, less 0.5 for
    // the hole of three points.
    area += glm::cross(b - a, c - a).y / 2;
  }
  EXPECT_FLOAT_EQ(area, 15.5f) << "a hole of two points is none";
  EXPECT_TRUE(Draw(game, {{0, 0, 0}, {1, 0, 0}})->MF()->SharedMesh()->Data().positions.empty());
}

TEST(MeshDrawer, SharesAMeshWithThoseWhoDrawTheSame) {
  TestRuntime game;
  CachedMeshDrawer *first = Draw(game, kSquare), *second = Draw(game, kSquare);
  const Ref<Mesh> mesh = first->MF()->SharedMesh();
  EXPECT_EQ(second->MF()->SharedMesh(), mesh.Get());
  // The direction of the triangles is part of what must be equal for a mesh to be shared.
  EXPECT_NE(Draw(game, kSquare, true)->MF()->SharedMesh(), mesh.Get());
  Destroy(&first->Owner());
  EXPECT_TRUE(mesh);
  Destroy(&second->Owner());
  EXPECT_FALSE(mesh);
}

TEST(MeshDrawer, KeepsTheMeshOfAnOutlineThatHasChangedSince) {
  TestRuntime game;
  CachedMeshDrawer* drawer = Draw(game, kSquare);
  const Ref<Mesh> mesh = drawer->MF()->SharedMesh();
  drawer->path.points[0].x = -1;  // it counts only once it is drawn again
  // The points now differ from those that were baked, and the mesh outlives its drawer: the next
  // one with the old outline gets it again.
  Destroy(&drawer->Owner());
  drawer = Draw(game, kSquare);
  EXPECT_EQ(drawer->MF()->SharedMesh(), mesh.Get());
  drawer->Bake();
  EXPECT_FALSE(mesh) << "the only one who shows it makes it anew";
  EXPECT_TRUE(drawer->MF()->SharedMesh());
}
