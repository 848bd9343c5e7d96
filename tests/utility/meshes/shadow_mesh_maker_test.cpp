/*
 * Tests a maker that bakes the shadow of its targets into a mesh of its own, on a plane at its own
 * height. The targets are boxes reduced to what matters here, and Bake returns the mesh for light
 * from a given direction, straight down by default. Expected areas are those of the box tops, with
 * some room because the shadow is not exact.
 */
#include "utility/meshes/ShadowMeshMaker.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/utility/meshes/Facing.h"

using namespace engine;
using ElbrinExtra::Shadows::ShadowMeshMaker;

namespace {

/// The top and one side of a box of this size, with its middle in the origin.
std::shared_ptr<Mesh> MakeBox(glm::vec3 size) {
  auto mesh = Make<Mesh>();
  MeshData& data = mesh->Change();
  for (const glm::vec3 corner : {glm::vec3(-1, 1, -1), glm::vec3(-1, 1, 1), glm::vec3(1, 1, 1),
                                 glm::vec3(1, 1, -1), glm::vec3(-1, -1, -1), glm::vec3(1, -1, -1)})
    data.positions.push_back(corner * size * 0.5f);
  // Two triangles for the top and two for the side at -z, which adds nothing to the shadow when
  // light falls straight down.
  data.triangles[0] = {0, 1, 2, 0, 2, 3, 4, 0, 3, 4, 3, 5};
  return mesh;
}

struct Shadow : testing::Test {
  Shadow() {
    maker = game.Spawn<ShadowMeshMaker>("maker");
    maker->Owner().Add<MeshRenderer>();
    maker->Owner().SetPosition({0, 2, 0});
  }
  MeshRenderer* AddTarget(glm::vec3 at, glm::vec3 size) {
    auto* renderer = game.Spawn<MeshRenderer>("target");
    renderer->SetSharedMesh(boxes.emplace_back(MakeBox(size)));
    renderer->Owner().SetPosition(at);
    maker->targets.push_back(&renderer->Owner());
    return renderer;
  }
  const MeshData& Bake(glm::vec3 direction = -kUp) {
    maker->Bake(direction);
    return maker->BakedMesh()->Data();
  }
  TestRuntime game;
  ShadowMeshMaker* maker;
  std::vector<std::shared_ptr<Mesh>> boxes;
};

}  // namespace

TEST_F(Shadow, IsAsLargeAsTheBox) {
  const MeshRenderer* box = AddTarget({3, 5, 1}, {4, 1, 2});
  const MeshData& data = Bake();
  EXPECT_NEAR(CheckFaces(data), 8, 8 * 0.06f);
  const Bounds bounds = maker->BakedMesh()->GetBounds();
  // The mesh is in the space of the maker and floats at most 0.1 above its plane.
  EXPECT_TRUE(Near(bounds.center, {3, 0.05f, 1}, 0.05f));
  EXPECT_TRUE(Near(bounds.size, {4, 0, 2}, 0.1f));
  EXPECT_EQ(maker->MF()->SharedMesh(), maker->BakedMesh());
  // A target no longer casts a shadow itself, or there would be two.
  EXPECT_FALSE(box->CastsShadows());
}

TEST_F(Shadow, HasNoGapsWhereverTheBoxStands) {
  AddTarget({3.17f, 5, -1.3f}, {3.7f, 1, 1.9f});
  EXPECT_NEAR(CheckFaces(Bake()), 3.7f * 1.9f, 0.01f);
}

TEST_F(Shadow, FallsAsTheLightDoes) {
  AddTarget({0, 5, 0}, {1, 0, 1});
  // The box is 5 - 2 = 3 above the maker, and the light goes as far right as down, so the shadow
  // is moved by 3.
  Bake({1, -1, 0});
  EXPECT_TRUE(Near(maker->BakedMesh()->GetBounds().center, {3, 0.05f, 0}, 0.05f));
}

TEST_F(Shadow, HoldsAllTargetsThatShowSomething) {
  AddTarget({-4, 3, 0}, {1, 1, 1});
  AddTarget({4, 3, 0}, {1, 1, 1});
  // Neither the disabled renderer nor the maker, which was given no mesh, may add anything. The
  // box at 4 ends at 4.5, so a limit of 5 shows that the one at 40 was left out.
  AddTarget({40, 3, 0}, {1, 1, 1})->SetEnabled(false);
  maker->targets.push_back(&maker->Owner());
  EXPECT_NEAR(CheckFaces(Bake()), 2, 0.3f);
  EXPECT_LT(maker->BakedMesh()->GetBounds().Max().x, 5);
}

TEST_F(Shadow, OfALineIsEmpty) {
  // Without a width the top has no area, and the side has shrunk to a line. No target at all gives
  // an empty mesh as well, not the one from before.
  AddTarget({0, 5, 0}, {0, 1, 3});
  EXPECT_TRUE(Bake().positions.empty());
  maker->targets.clear();
  EXPECT_TRUE(Bake().positions.empty());
}
