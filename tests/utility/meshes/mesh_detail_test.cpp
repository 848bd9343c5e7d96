/*
 * Tests searches on a mesh for its corners, its triangles and the nearest place on its surface.
 * The boxes into which the corners are sorted may only make a search faster, so the first test
 * compares the results with a plain loop over all corners. The others use small meshes whose
 * answers can be worked out by hand, with edge cases such as an empty mesh, a flat one and
 * triangles without area.
 */
#include "utility/meshes/MeshDetail.h"

#include "engine/base/Random.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using ElbrinExtra::Meshes::MeshDetail;

namespace {

/// Hills of 20 by 20 cells from (0, 0) to (1, 1), or a plain. The texture lies on them from above.
Mesh& MakeHills(float height) {
  // Callers get a mere reference, so the meshes are kept here until the program ends. The list may
  // grow and move its pointers, but the meshes stay where they are.
  static std::vector<std::shared_ptr<Mesh>> meshes;
  Mesh& mesh = *meshes.emplace_back(Make<Mesh>());
  MeshData& data = mesh.Change();
  constexpr std::uint32_t count = 21;
  for (std::uint32_t x = 0; x < count; ++x) {
    for (std::uint32_t z = 0; z < count; ++z) {
      const glm::vec2 place = glm::vec2(x, z) / 20.0f;
      data.positions.push_back({place.x, height * std::sin(place.x * 9) * std::cos(place.y * 7), place.y});
      data.normals.push_back({0, 1, 0});
      data.texCoords[0].push_back(place);
      // A cell is built from its last corner back to the three before it. In the first row or
      // column these do not exist: i - count would wrap around, and i - 1 would be the end of the
      // row before.
      if (x == 0 || z == 0) continue;
      const std::uint32_t i = x * count + z;
      for (const std::uint32_t corner : {i - count - 1, i - count, i, i - count - 1, i, i - 1})
        data.triangles[0].push_back(corner);
    }
  }
  return mesh;
}

}  // namespace

TEST(MeshDetail, FindsWhatASearchThroughAllFinds) {
  TestRuntime game;
  Random random(5);
  // The plain has no height at all, so its bounds are 0 thick along y.
  for (const float height : {0.2f, 0.0f}) {
    const MeshDetail detail(MakeHills(height));
    for (int round = 0; round < 50; ++round) {
      // The range goes beyond the mesh, which spans 0 to 1 in x and z, so that places outside are
      // tried too.
      const glm::vec3 place(random.Range(-0.2f, 1.2f), random.Range(-0.3f, 0.3f), random.Range(-0.2f, 1.2f));
      const float radiusSqr = random.Range(0.0f, 0.1f);
      std::set<int> near, inBox;
      const Bounds box{place, {0.4f, 0.5f, 0.3f}};
      for (int i = 0; i < static_cast<int>(detail.verts().size()); ++i) {
        const glm::vec3 way = detail.verts()[static_cast<std::size_t>(i)] - place;
        if (glm::dot(way, way) <= radiusSqr) near.insert(i);
        if (box.Contains(place + way)) inBox.insert(i);
      }
      EXPECT_EQ(detail.GetNearbyVertIndices(place, radiusSqr), near);
      EXPECT_EQ(detail.GetVertIndices(box), inBox);
      // Corners and box are moved by the same 5, which must leave the result as it was.
      const glm::mat4 moved = glm::translate(glm::mat4(1), glm::vec3(5, 0, 0));
      EXPECT_EQ(detail.GetVertIndices({place + glm::vec3(5, 0, 0), box.size}, moved), inBox);
      const auto exact = detail.GetDistanceSqr(place, 0), quick = detail.GetDistanceSqr(place, 0.5f);
      ASSERT_TRUE(exact && quick);
      EXPECT_NEAR(quick->minDistSqr, exact->minDistSqr, 1e-6f);
    }
  }
}

TEST(MeshDetail, TellsTheTwoSidesOfASurface) {
  const MeshDetail detail(MakeHills(0));
  // With 0 as the second argument even a place 1.41 away gets an answer; further down, with 1, a
  // place 4 away gets none.
  const auto above = detail.GetDistanceSqr({0.31f, 0.2f, 0.52f}, 0),
             below = detail.GetDistanceSqr({2, -1, 1}, 0);
  EXPECT_TRUE(above->outside);
  EXPECT_TRUE(Near(above->projPos, {0.31f, 0, 0.52f}));
  EXPECT_NEAR(above->minDistSqr, 0.04f, 1e-6f);
  EXPECT_FALSE(below->outside);
  // Beyond the rim the nearest place is the corner (1, 0, 1), and the side is still told from the
  // height.
  EXPECT_TRUE(Near(below->projPos, {1, 0, 1}));
  EXPECT_FALSE(detail.GetDistanceSqr({5, 0, 0}, 1));
  EXPECT_TRUE(Near(*detail.CalculateUVCoordinate({0.31f, 0.2f, 0.52f}, -1), {0.31f, 0.52f}));
  EXPECT_FALSE(detail.CalculateUVCoordinate({0.31f, 0.2f, 0.52f}, 0.01f));
  // This is the nearest corner, not the nearest place on the surface. Corners are 0.05 apart, so
  // 0.31 goes to 0.3 and 0.52 to 0.5. A mesh without corners gives the place back unchanged.
  EXPECT_TRUE(Near(detail.GetClosestPoint({0.31f, 0.2f, 0.52f}), {0.3f, 0, 0.5f}));
  EXPECT_TRUE(Near(MeshDetail(*Make<Mesh>()).GetClosestPoint({1, 2, 3}), {1, 2, 3}));
}

TEST(MeshDetail, KeepsBoxesWithCornersOnly) {
  const auto triangle = Make<Mesh>();
  triangle->Change().positions = {{0, 0, 0}, {1, 2, 0}, {0, 1, 1}};
  triangle->Change().triangles[0] = {0, 1, 2};
  const MeshDetail detail(*triangle);
  // Three corners far apart fill three boxes, and the empty ones between them are not kept.
  ASSERT_EQ(detail.spatials().size(), 3u);
  const auto ordered = detail.GetNearbySpatials({1, 2, 0}, 100, true);
  EXPECT_EQ(ordered.front(), detail.GetNearestSpatial({1, 2, 0}));
  EXPECT_EQ(ordered.front()->indexes, std::vector{1});
  EXPECT_EQ(detail.GetNearbyTriIndices({0.3f, 1, 0.3f}, 1), std::set{0});
}

TEST(MeshDetail, FindsCornersWhereRoundingGivesOneMoreBox) {
  const auto triangle = Make<Mesh>();
  triangle->Change().positions = {{5, 0, 0}, {8, 0, 1}, {7.9f, 0, 0.5f}};
  triangle->Change().triangles[0] = {0, 1, 2};
  // The search starts on corner 2 itself, and the next corner is 0.51 away. Looking into a wrong
  // box would therefore find nothing.
  EXPECT_EQ(MeshDetail(*triangle).GetNearbyVertIndices({7.9f, 0, 0.5f}, 0.001f), std::set{2});
}

TEST(MeshDetail, SeesTinyTrianglesButNoneWithoutArea) {
  const auto mesh = Make<Mesh>();
  mesh->Change().positions = {{0, 0, 0}, {0, 0, 0.001f}, {0.001f, 0, 0}, {0.002f, 0, 0}};
  // The first triangle is tiny but real: its cross product is 1e-6 long. The second has its
  // corners in one line and the third is a single point, so neither may be found.
  mesh->Change().triangles[0] = {0, 1, 2, 0, 2, 3, 3, 3, 3};
  const MeshDetail detail(*mesh);
  EXPECT_EQ(detail.GetNearbyTriIndices({0, 0, 0}, 1), std::set{0});
  EXPECT_TRUE(Near(detail.GetDistanceSqr({0.0002f, 1, 0.0002f}, 0)->projPos, {0.0002f, 0, 0.0002f}));
}
