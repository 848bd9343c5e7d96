/*
 * Tests the cutting of a beam by a plane, mostly by volume: two pieces that are closed and face
 * outwards must add up to the whole. MakeBeam builds the beam, Beam puts it into the world as
 * often as a test needs it, and VolumeOf measures what a cut leaves. The left piece is the one
 * behind the plane, seen along its normal, and it stays the object that was cut, while the right
 * piece is a new object. The beams of one test share a mesh, so a cut must not change that mesh.
 */
#include "utility/meshes/MeshCutter.h"

#include <map>

#include "engine/base/Vectors.h"
#include "engine/render/MeshRenderer.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/meshes/Mesh_Maker.h"

using namespace engine;
using Tavomir::MeshCutter;

namespace {

/// A closed box of 2 by 1 by 4, brown, with its ends in a sub-mesh of their own.
std::shared_ptr<Mesh> MakeBeam() {
  auto mesh = Make<Mesh>();
  MeshData& data = mesh->Change();
  data.triangles.resize(2);
  for (const glm::vec3 normal : {kRight, -kRight, kUp, -kUp, kForward, -kForward}) {
    // The side must not be parallel to the normal, or the cross product would be zero and the face
    // would shrink to a line.
    const glm::vec3 side = normal.y != 0 ? kRight : kUp, other = glm::cross(normal, side);
    const auto first = static_cast<std::uint32_t>(data.positions.size());
    for (const glm::vec3 corner : {side + other, other - side, -side - other, side - other}) {
      // Corners are not shared between faces, so that each face keeps a flat normal: 6 * 4 = 24
      // corners.
      data.positions.push_back((normal + corner) * glm::vec3(1, 0.5f, 2));
      data.normals.push_back(normal);
      data.colors.push_back({0.5f, 0.25f, 0, 1});
    }
    // This points into the positions, so none may be added while it is in use.
    const glm::vec3* p = &data.positions[first];
    const bool isFront = glm::dot(glm::cross(p[1] - p[0], p[2] - p[0]), normal) > 0;
    for (const std::uint32_t k : {0, isFront ? 1 : 2, isFront ? 2 : 1, 0, isFront ? 2 : 3, isFront ? 3 : 2}) {
      // The comparison serves as an index: the two ends at z = -2 and z = 2 go to sub-mesh 1, the
      // four long faces to sub-mesh 0.
      data.triangles[normal.z != 0].push_back(first + k);
    }
  }
  return mesh;
}

/// In the world. It is right only for a surface that is closed and everywhere seen from its front.
float VolumeOf(const SceneObject& object) {
  const MeshData& data = object.Get<MeshRenderer>()->SharedMesh()->Data();
  float volume = 0;
  for (const auto& corners : data.triangles) {
    // Written as a sum because the size is unsigned: size() - 2 would wrap around for an empty
    // sub-mesh.
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
      glm::vec3 p[3];
      for (std::size_t k = 0; k < 3; ++k) p[k] = object.ToWorld(data.positions[corners[i + k]]);
      // The signed volume of the tetrahedron between the triangle and the origin. What lies
      // outside the body is counted once with each sign and cancels out, so a missing or turned
      // face shows in the sum.
      volume += glm::dot(p[0], glm::cross(p[1], p[2])) / 6;
    }
  }
  return volume;
}

struct Sawmill : testing::Test {
  Sawmill() { fresh->SetName("fresh"); }
  SceneObject& Beam() {
    auto* renderer = game.Spawn<MeshRenderer>();
    renderer->SetSharedMesh(mesh);
    renderer->SetSharedMaterial(bark);
    return renderer->Owner();
  }
  // Declared first, so that the runtime exists before the mesh and the materials are made and
  // outlives them.
  TestRuntime game;
  std::shared_ptr<Mesh> mesh = MakeBeam();
  std::shared_ptr<Material> bark = Make<Material>(), fresh = Make<Material>();
};

}  // namespace

TEST_F(Sawmill, MakesTwoClosedPiecesOfOne) {
  // Cut across at z = 1, the beam keeps z from -2 to 1 on the left: 3 * 2 * 1 = 6. From below the
  // normal points down, so the left piece is the upper slab of 0.25 * 2 * 4 = 2. The last two
  // planes run exactly through edges of the beam, where corners lie on neither side. The normals
  // need not have a length of 1.
  const struct {
    const char* name;
    glm::vec3 anchor, normal;
    float left;  // of the volume of 8
  } cases[] = {
      {"across", {0, 0, 1}, kForward, 6},        {"along", {0.5f, 0, 0}, kRight, 6},
      {"from below", {0, 0.25f, 0}, -kUp, 2},    {"aslant", {0, 0, 0}, {1, 1, 1}, 4},
      {"over an edge", {0, 0, 0}, {1, 2, 0}, 4}, {"through corners", {0, 0, 0}, {2, 0, 1}, 4},
  };
  for (const auto& [name, anchor, normal, left] : cases) {
    const MeshCutter::Pieces pieces = MeshCutter::Cut(Beam(), anchor, normal, true, fresh);
    ASSERT_TRUE(pieces.left && pieces.right) << name;
    EXPECT_NEAR(VolumeOf(*pieces.left), left, 1e-3f) << name;
    EXPECT_NEAR(VolumeOf(*pieces.right), 8 - left, 1e-3f) << name;
  }
  const MeshCutter::Pieces pieces = MeshCutter::Cut(Beam(), {}, kUp, true, fresh);
  EXPECT_EQ(pieces.left->Name() + ", " + pieces.right->Name(), "left side, right side");
  EXPECT_EQ(pieces.left->Get<MeshRenderer>()->SharedMesh()->Name(), "Split Mesh Left");
  EXPECT_EQ(pieces.right->Get<MeshRenderer>()->SharedMesh()->Name(), "Split Mesh Right");
  EXPECT_EQ(mesh->SubMeshCount(), 2) << "others who show it keep it whole";
  EXPECT_EQ(mesh->Data().positions.size(), 24u);
}

TEST_F(Sawmill, CutsWhereTheLogLies) {
  SceneObject &bench = *Spawn("bench"), &beam = Beam();
  bench.SetPose({5, 1, 0}, FromEuler({0, 90, 0}));
  beam.SetParent(&bench, false);
  beam.SetLocalScale({1, 1, 0.5f});
  beam.SetLocalRotation(FromEuler({0, 0, 30}));
  // The plane is given in the world, while the beam is turned, shortened and hangs on a turned
  // bench. The uneven scale matters: normals do not follow it as points do, so a normal converted
  // like a point would tilt the cut.
  const MeshCutter::Pieces pieces = MeshCutter::Cut(beam, {5.5f, 0, 0}, {1, 0.5f, 0.25f}, true, fresh);
  EXPECT_EQ(pieces.right->Parent(), &bench);
  EXPECT_TRUE(Near(pieces.right->Position(), beam.Position()));
  // Half as long as the others, the beam has a volume of 2 * 1 * 2 = 4.
  EXPECT_NEAR(VolumeOf(beam) + VolumeOf(*pieces.right), 4, 1e-3f);
  for (const glm::vec3 point : beam.Get<MeshRenderer>()->SharedMesh()->Data().positions) {
    EXPECT_LE(glm::dot(beam.ToWorld(point) - glm::vec3(5.5f, 0, 0), glm::vec3(1, 0.5f, 0.25f)), 1e-4f);
  }
}

TEST_F(Sawmill, ShowsFreshWoodOnlyWhereItWasCut) {
  SceneObject& beam = Beam();
  const auto* renderer = beam.Get<MeshRenderer>();
  // Each plane lies below the one before, so it still meets the beam and takes the earlier cut
  // face away with the upper part. The fresh material must be added once, not once per cut.
  for (const float height : {0.4f, 0.2f, 0.0f}) {
    MeshCutter::Cut(beam, {0, height, 0}, kUp, false, fresh);
    EXPECT_EQ(renderer->SharedMaterials(), (std::vector<Ref<Material>>{bark, bark, fresh}));
    // Fetched anew in each round, since a cut gives the renderer another mesh.
    const MeshData& data = renderer->SharedMesh()->Data();
    for (std::size_t part = 0; part < 3; ++part) {
      for (const std::uint32_t corner : data.triangles[part]) {
        EXPECT_EQ(data.colors[corner], part == 2 ? Color() : Color(0.5f, 0.25f, 0, 1));
      }
    }
  }
}

TEST_F(Sawmill, LeavesNothingOfALogThatWasMissed) {
  SceneObject& above = Beam();
  MeshCutter::Pieces pieces = MeshCutter::Cut(above, {0, 2, 0}, kUp, true, fresh);
  EXPECT_EQ(pieces.left, &above);
  EXPECT_FALSE(pieces.right);
  EXPECT_FLOAT_EQ(VolumeOf(above), 8);
  // A Ref turns false once its object is destroyed, so it can still be asked after the beam is
  // gone.
  const Ref<SceneObject> below = &Beam();
  pieces = MeshCutter::Cut(*below, {0, -2, 0}, kUp, true, fresh);
  EXPECT_FALSE(pieces.left);
  EXPECT_FLOAT_EQ(VolumeOf(*pieces.right), 8);
  game.Step(0.1f);
  EXPECT_FALSE(below);
  EXPECT_TRUE(pieces.right->IsAlive());
}

TEST(Mesh_Maker, GivesTangentsOnlyToAMeshThatHasThemEverywhere) {
  TestRuntime game;
  Tavomir::Mesh_Maker maker;
  maker.AddTriangle({}, {}, {}, {{glm::vec4(1), glm::vec4(1), glm::vec4(1)}}, 0);
  EXPECT_EQ(maker.GetMesh()->Data().tangents.size(), 3u);
  // Tangents must match the corners in number. This triangle brings none, so those of the first
  // are dropped too.
  maker.AddTriangle({}, {}, {}, {}, 2);
  const std::shared_ptr<Mesh> mesh = maker.GetMesh();
  EXPECT_TRUE(mesh->Data().tangents.empty());
  EXPECT_EQ(mesh->Data().triangles[2], (std::vector<std::uint32_t>{3, 4, 5}));
}
