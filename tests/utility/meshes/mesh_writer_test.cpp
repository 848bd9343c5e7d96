/*
 * Tests that a writer puts triangles into a mesh, can reorder them so that neighbours share
 * corners, and leaves alone what it is not asked for.
 */
#include "utility/meshes/MeshWriter.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using ElbrinExtra::MeshProp;

TEST(MeshWriter, WritesWhatItShallAndLetsNeighboursFollowEachOther) {
  TestRuntime game;
  const auto mesh = engine::Make<engine::Mesh>();
  ElbrinExtra::Meshes::MeshWriter writer;
  writer.Verts.resize(5);
  writer.Tris = {2, 3, 4, 1, 0, 2};
  writer.Write(*mesh);
  EXPECT_EQ(mesh->Data().triangles[0], writer.Tris);
  writer.Verts.clear();
  writer.PostOptimize = true;
  // Only the tangents are named, so the emptied Verts leave the five positions in place.
  writer.Write(*mesh, MeshProp::Tangents);
  EXPECT_EQ(mesh->Data().triangles[0], (std::vector<std::uint32_t>{1, 0, 2, 2, 3, 4}));
  EXPECT_EQ(mesh->Data().positions.size(), 5u);
}
