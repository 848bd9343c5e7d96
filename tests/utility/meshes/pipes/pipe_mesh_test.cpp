/*
 * Tests a pipe that follows a path: each point gets a ring of corners, and neighbouring rings are
 * joined by triangles. A changed point tells its listeners, upon which the distances behind it and
 * the rings are brought up to date. Whether the mesh follows at once depends on the setup: with
 * manual rewriting it waits for WriteMesh. Build does the steps in order, from the points through
 * the setup to the first writing.
 */
#include "utility/meshes/pipes/PipeMesh.h"

#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/utility/meshes/Facing.h"
#include "utility/meshes/pipes/TestPipeMesh.h"

using namespace engine;
using namespace ElbrinExtra::PipeMesh;
using Pipe = ElbrinExtra::PipeMesh::PipeMesh;

namespace {

struct PipeTest : testing::Test {
  void Build(const std::vector<RawPipePoint>& points, bool manualRewrite = true) {
    path->AppendPoints(points);
    pipe->TargetMesh = mesh;
    pipe->Setup({8, manualRewrite}, path);
    pipe->WriteMesh();
  }
  TestRuntime game;
  std::shared_ptr<PipePath> path = std::make_shared<PipePath>();
  std::shared_ptr<Mesh> mesh = Make<Mesh>();
  std::shared_ptr<Pipe> pipe = Make<Pipe>();
};

}  // namespace

TEST_F(PipeTest, HasRingsAroundItsPoints) {
  // Two rings of 8 corners make 16, and 8 sides of two triangles make 48 indices; the ends stay
  // open.
  Build({{{0, 0, 0}, 0.5f}, {{0, 0, 1}, 0.5f}});
  const MeshData& data = mesh->Data();
  ASSERT_EQ(data.positions.size(), 16u);
  EXPECT_EQ(data.triangles[0].size(), 48u);
  EXPECT_TRUE(Near(data.positions[0], {0, 0.5f, 0}));
  EXPECT_GT(data.positions[1].x, 0);
  // Corner 11 is number 3 of the second ring, so it lies 3/8 around and 1 along the pipe. A ring
  // does not repeat its first corner, so the highest value around is 7/8.
  EXPECT_TRUE(Near(data.texCoords[0][11], {3 / 8.0f, 1}));
  // Each side is 1 long and as wide as the chord of 45 degrees at a radius of 0.5, which is 2 *
  // 0.5 * sin(22.5°).
  EXPECT_NEAR(CheckFaces(data), 8 * std::sin(glm::radians(22.5f)), 1e-4f);
}

TEST_F(PipeTest, FollowsAPointThatMovesToItsEnd) {
  Build({{{0, 0, 0}, 1}, {{0, 0, 2}, 1}, {{0, 0, 4}, 1}, {{0, 0, 6}, 1}, {{0, 0, 8}, 1}});
  path->GetPoint(1)->SetPos({0, 0, 3});
  path->GetPoint(4)->SetPos({0, 0, 9});
  path->GetPoint(0)->SetPos({3, 0, 3});
  EXPECT_FLOAT_EQ(pipe->PathLength(), 3 + 1 + 2 + 3);
  EXPECT_FLOAT_EQ(path->GetPoint(2)->TotalDist(), 4);
  // The direction in a bend is the mean of the two sides, here (-1, 0, 0) and (0, 0, 1). It is
  // shorter than 1, so a ring built from it without normalizing would be squeezed.
  const glm::vec3 bend = path->GetPoint(1)->Dir();
  EXPECT_NEAR(glm::length(bend), std::sqrt(0.5f), 1e-5f);
  for (const glm::vec3 corner : pipe->Rings()[1]->Verts())
    EXPECT_NEAR(glm::distance(corner, glm::vec3(0, 0, 3)), 1, 1e-5f) << "its ring stays round";
  EXPECT_TRUE(Near(mesh->Data().positions[0], {0, 1, 0})) << "the mesh waits";
  pipe->WriteMesh();
  EXPECT_TRUE(Near(mesh->Data().positions[0], {3, 1, 3}));
  EXPECT_TRUE(Near(mesh->Data().texCoords[0].back(), {7 / 8.0f, 9}));
}

TEST_F(PipeTest, GrowsAndRewritesAtOnce) {
  Build({{{0, 0, 0}, 1}, {{0, 0, 2}, 1}}, false);
  // No WriteMesh follows here: without manual rewriting both changes reach the mesh by themselves.
  path->AppendPoint(RawPipePoint{{0, 0, 5}, 0.5f});
  path->GetPoint(1)->SetRadius(2);
  ASSERT_EQ(mesh->Data().positions.size(), 24u);
  EXPECT_TRUE(Near(mesh->Data().positions[8], {0, 2, 2}));
  CheckFaces(mesh->Data());
  // A second setup starts over: three rings of 4 corners, and 2 * 4 * 6 = 48 indices between them.
  // A single point has a ring but nothing to join it to.
  pipe->Setup({4, true}, path);
  pipe->WriteMesh();
  EXPECT_EQ(mesh->Data().positions.size(), 12u);
  EXPECT_EQ(mesh->Data().triangles[0].size(), 48u) << "nothing is left of the pipe before";
  const auto single = std::make_shared<PipePath>();
  single->AppendPoint(RawPipePoint{{0, 0, 1}, 1});
  pipe->Setup({4, true}, single);
  pipe->WriteMesh();
  EXPECT_EQ(mesh->Data().positions.size(), 4u);
  EXPECT_TRUE(mesh->Data().triangles[0].empty());
}

TEST_F(PipeTest, PointsTellTheirChangesOnce) {
  Build({{{0, 0, 0}, 1}, {{0, 0, 2}, 1}});
  struct Listener : Object {
    void Hear(PipePoint* /*point*/, ChangeFlags flags) { heard.push_back(flags); }
    std::vector<ChangeFlags> heard;
  };
  const auto listener = Make<Listener>();
  PipePoint* point = path->GetPoint(1);
  point->OnChanged.Add<&Listener::Hear>(listener.get());
  // Between these two calls changes are gathered, so the listener hears once of both.
  point->BeginChanges();
  point->SetPos({0, 2, 0});
  point->SetRadius(3);
  point->EndChanges();
  ASSERT_EQ(listener->heard.size(), 1u);
  EXPECT_TRUE(ChangeFlagsExt::ContainsAny(listener->heard[0], ChangeFlags::Radius));
  // In this state changes are not told, not even afterwards. The total distance therefore stays at
  // 2, from the place set before, and does not become 9.
  point->SetIsMassModifying(true);
  point->SetPos({0, 0, 9});
  point->SetIsMassModifying(false);
  EXPECT_EQ(listener->heard.size(), 1u);
  EXPECT_FLOAT_EQ(point->TotalDist(), 2);
}

TEST_F(PipeTest, LogsRingsWithoutPlaces) {
  Build({{{0, 0, 0}, 1}});
  const auto ring = Make<PipeMeshRing>();
  ring->Setup(pipe.get(), path->GetPoint(0));
  pipe->WriteRing(*ring);
  EXPECT_TRUE(game.HasLogged("Ring.Indexes not assigned. Can not write."));
  // The first corner has a negative place and is refused, the second goes to 20 and makes the list
  // 21 long, and the third has no place at all. An error in one corner does not stop the others.
  ring->AssignIndexes({-1, 20});
  pipe->WriteRing(*ring);
  EXPECT_TRUE(game.HasLogged("ApplierIndex < 0"));
  EXPECT_TRUE(game.HasLogged("Ring.Indexes doesnt have enough assigned. Can not write vert #2"));
  EXPECT_EQ(pipe->MeshWriter().Verts.size(), 21u);
}

TEST_F(PipeTest, TremblesAndGrowsForADemonstration) {
  auto* test = game.Spawn<TestPipeMesh>([](TestPipeMesh& one) {
    one.rawPath.points = {{{0, 0, 0}, 0.3f}, {{0, 1, 0}, 0.3f}, {{0, 2, 1}, 0.3f}};
    one.autoRefresh = true;
    one.randomizeFrameInterval = 1;
    one.addPointChance = 0.1f;
  });
  game.Run(20);
  EXPECT_GT(test->Path()->PointsCount(), 5);
  EXPECT_EQ(static_cast<int>(test->Mesh()->Data().positions.size()), test->Path()->PointsCount() * 8);
  // Moving the first point changes the distance of each point behind it, and the length must still
  // be the sum of the pieces.
  test->rawPath.points[0].position = {5, 0, 0};
  test->Refresh();
  float length = 0;
  for (int i = 1; i < test->Path()->PointsCount(); ++i)
    length += glm::distance(test->Path()->GetPoint(i - 1)->Pos(), test->Path()->GetPoint(i)->Pos());
  EXPECT_NEAR(test->Path()->Length(), length, 1e-3f) << "those behind follow";
  const Ref<Mesh> mesh = test->Mesh();
  test->SetEnabled(false);
  EXPECT_FALSE(mesh);
}
