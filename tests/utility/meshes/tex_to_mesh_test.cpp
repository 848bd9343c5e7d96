/*
 * Tests the way from a picture to a flat mesh: carved pixels are cut away, the solid rest is split
 * into regions, and each region is traced along its edge and filled with triangles. Trace turns
 * rows of text into such a grid and returns the regions, so shapes can be drawn in the tests.
 * Loops run through the solid pixels at the edge, not between pixels, which explains their
 * coordinates.
 */
#include "utility/meshes/TexToMesh.h"

#include "engine/base/Random.h"
#include "tests/Near.h"
#include "tests/utility/meshes/Facing.h"

using namespace engine;
using namespace ElbrinExtra::Textures;
using ElbrinExtra::Grid;

namespace {

/// "#" is solid. The first text is the highest row.
std::vector<PixelRegion> Trace(const std::vector<std::string>& rows) {
  // The rows must not be empty and must be equally long, since the first one sets the width.
  Grid<bool> carved(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
  for (int y = 0; y < carved.Height(); ++y) {
    for (int x = 0; x < carved.Width(); ++x)
      carved(x, y) = rows[rows.size() - 1 - static_cast<std::size_t>(y)][static_cast<std::size_t>(x)] != '#';
  }
  return TexToMesh::CreateTexMeshData(carved).regions;
}

}  // namespace

TEST(TexToMesh, WalksAroundABlock) {
  const auto regions = Trace({"......", ".###..", ".###..", ".###..", "......"});
  ASSERT_EQ(regions.size(), 1u);
  EXPECT_EQ(regions[0].area, 9);
  EXPECT_EQ(regions[0].edgeList.size(), 8u);
  // The raw loop starts at the lower left and goes counterclockwise through the 8 pixels around
  // the middle one. The other loop keeps only those where it turns.
  EXPECT_EQ(regions[0].outLoopRaw, (Pixels{{1, 1}, {2, 1}, {3, 1}, {3, 2}, {3, 3}, {2, 3}, {1, 3}, {1, 2}}));
  EXPECT_EQ(regions[0].outLoop, (Pixels{{1, 1}, {3, 1}, {3, 3}, {1, 3}}));
  EXPECT_TRUE(regions[0].inLoops.empty());
}

TEST(TexToMesh, FindsHoles) {
  std::vector<std::string> rows(9, "#########");
  for (std::size_t y = 3; y < 6; ++y) rows[y] = "###...###";
  const auto regions = Trace(rows);
  ASSERT_EQ(regions.size(), 1u);
  EXPECT_EQ(regions[0].outLoop, (Pixels{{0, 0}, {8, 0}, {8, 8}, {0, 8}}));
  ASSERT_EQ(regions[0].inLoops.size(), 1u);
  Pixels hole = regions[0].inLoops[0];
  // Sorted because neither the start nor the direction of the loop matters here. The corners next
  // to the hole, such as (2, 2), are missing: the loop cuts across from (2, 3) to (3, 2).
  std::sort(hole.begin(), hole.end(),
            [](auto a, auto b) { return std::pair(a.x, a.y) < std::pair(b.x, b.y); });
  EXPECT_EQ(hole, (Pixels{{2, 3}, {2, 5}, {3, 2}, {3, 6}, {5, 2}, {5, 6}, {6, 3}, {6, 5}}));
}

TEST(TexToMesh, WalksThroughThinWallsInOneLoop) {
  // The walls are two pixels thick, so outer and inner edge touch and are walked as one. With
  // three pixels, as in the test before, they are separate loops.
  const auto regions = Trace({"#######", "#######", "##...##", "##...##", "##...##", "#######", "#######"});
  ASSERT_EQ(regions.size(), 1u);
  EXPECT_EQ(regions[0].area, 40);
  EXPECT_TRUE(regions[0].inLoops.empty());
  EXPECT_FALSE(TexToMeshBuilder::BuildRaw(regions[0]).triangles.empty());
}

TEST(TexToMesh, CountsRegions) {
  // Parts one pixel thick have no area to fill and do not count; a block of two by two is enough.
  // A thin bridge does not join the blocks at its ends.
  const struct {
    const char* name;
    std::vector<std::string> rows;
    std::size_t count;
  } cases[] = {
      {"a line", {".....", "#####", "....."}, 0},
      {"a ring", {"####", "#..#", "####"}, 0},
      {"three pixels", {"##", "#."}, 0},
      {"four pixels", {"##", "##"}, 1},
      {"blocks on a thin bridge", {"###...###", "#########", "###...###"}, 2},
      {"nothing", {"...", "..."}, 0},
  };
  for (const auto& [name, rows, count] : cases) EXPECT_EQ(Trace(rows).size(), count) << name;
}

TEST(TexToMesh, ReadsColors) {
  Texture texture(4, 4, {0, 0, 0, 255});
  // Red decides what is carved: 153 of 255 is enough, 127 is not, and the green of 200 does not
  // carve. So 15 of the 16 pixels stay.
  texture.Change()[0] = {153, 0, 0, 255};
  texture.Change()[5] = {127, 200, 0, 255};
  const TexMeshData data = TexToMesh::CreateTexMeshData(texture);
  ASSERT_EQ(data.regions.size(), 1u);
  EXPECT_EQ(data.regions[0].area, 15);
  EXPECT_EQ(data.regions[0].innerArea, 1);
  // A pixel is divided by the size of 4, so 1 gives 0.25, but the last one, 3, gives 1 and not
  // 0.75. Otherwise a shape would not reach the rim of the picture.
  EXPECT_TRUE(Near(data.regions[0].PixelToNormalized({{0, 1}, {2, 3}}), {{0, 0.25f}, {0.5f, 1}}));
}

TEST(TexToMesh, FillsAShapeThatFacesUp) {
  const auto regions = Trace({"####", "####", "####", "####"});
  // The full picture is stretched over x from 1 to 3 and z from 1 to 4, so its area is 2 * 3 = 6.
  // The height is that of the second corner.
  const auto mesh = TexToMeshBuilder::Build(regions[0], {1, 0, 1}, {3, 5, 4});
  EXPECT_FLOAT_EQ(CheckFaces(mesh->Data()), 6);
  for (const glm::vec3 position : mesh->Data().positions) EXPECT_EQ(position.y, 5);
  EXPECT_FALSE(TexToMeshBuilder::Build({}, {}, {}));
}

TEST(TexToMesh, EndsOnEveryPicture) {
  // A fixed seed gives the same pictures in each run, so a failing round can be repeated.
  Random random(11);
  std::size_t triangles = 0;
  for (int round = 0; round < 10000; ++round) {
    Grid<bool> carved(random.Range(1, 17), random.Range(1, 17));
    const float part = random.Range(0.05f, 0.6f);
    for (int x = 0; x < carved.Width(); ++x) {
      for (int y = 0; y < carved.Height(); ++y) carved(x, y) = random.Value() < part;
    }
    for (const PixelRegion& region : TexToMesh::CreateTexMeshData(carved).regions) {
      const auto mesh = TexToMeshBuilder::BuildRaw(region);
      triangles += mesh.triangles.size();
      for (const glm::vec2 point : mesh.points)
        ASSERT_TRUE(point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1) << round;
    }
  }
  // Without this the test would also pass if no region were ever found.
  EXPECT_GT(triangles, 10000u);
}
