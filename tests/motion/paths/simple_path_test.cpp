#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "motion/paths/SimplePath.h"
#include "motion/paths/SimplePathMover.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::Pathing;

namespace {

class SimplePathTest : public testing::Test {
 protected:
  SimplePath* NewPath(std::vector<glm::vec3> points, bool isClosed = false) {
    return game.Spawn<SimplePath>([&](SimplePath& path) { path.path = {std::move(points), isClosed}; });
  }
  glm::vec3 Pos() const { return mover->Owner().Position(); }

  TestRuntime game;
  SimplePath* line = NewPath({{0, 0, 0}, {10, 0, 0}});
  SimplePathMover* mover = game.Spawn<SimplePathMover>();
  std::shared_ptr<SimplePathMover::PathMoveParams> params =
      std::make_shared<SimplePathMover::PathMoveParams>();
};

}  // namespace

TEST_F(SimplePathTest, TellsPlacesInItsOwnSpaceAndInTheWorld) {
  SimplePath* path = NewPath({{0, 0, 0}, {0, 0, 2}, {2, 0, 2}});
  path->Owner().SetPosition({10, 0, 0});
  path->Owner().SetEuler({0, 90, 0});
  EXPECT_TRUE(Near(path->GetPathPosition(1, false)->pos, {0, 0, 1}));
  EXPECT_TRUE(Near(path->GetPathPosition(1, true)->pos, {11, 0, 0}));
  EXPECT_TRUE(Near(path->GetPathStart(true)->forward, {1, 0, 0}));
  EXPECT_TRUE(Near(path->GetPathEnd(true)->pos, {12, 0, -2}));
  EXPECT_FLOAT_EQ(path->FindNearestPathPoint({15, 0, -1}, true), 3);
  EXPECT_FALSE(NewPath({})->GetPathStart(true));
  EXPECT_EQ(NewPath({{1, 1, 1}})->FindNearestPathPoint({0, 0, 0}, true), -1);
}

TEST_F(SimplePathTest, MeasuresClosedPathsAllTheWayRound) {
  const SimplePath* square = NewPath({{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}}, true);
  EXPECT_FLOAT_EQ(square->CalculatePathLength(3.5f, 0.5f), 1);
  EXPECT_EQ(square->WorldPoints().size(), 5u);
  EXPECT_FLOAT_EQ(square->FindNearestPathPoint({-1, 0, 0.25f}, true), 3.75f);
  EXPECT_NEAR(square->DistanceToPath({-1, 0, 0.25f}).distanceSquared, 1, 1e-5f);
}

TEST_F(SimplePathTest, FindsWhereTwoPathsMeet) {
  const auto meeting = line->FindNearestPathPoint(*NewPath({{4, 0, -1}, {4, 0, 5}}));
  ASSERT_TRUE(meeting);
  EXPECT_NEAR(meeting->fromDistance, 4, 1e-4f);
  EXPECT_NEAR(meeting->toDistance, 1, 1e-4f);
  EXPECT_FALSE(line->FindNearestPathPoint(*NewPath({})));
}

TEST_F(SimplePathTest, MoverFollowsItWithinLimits) {
  mover->MoveAlong(*line, params);
  game.Run(1);
  EXPECT_TRUE(Near(Pos(), {5, 0, 0}));
  EXPECT_EQ(mover->CurrentPath(), line);
  game.Run(1);
  EXPECT_TRUE(Near(Pos(), {10, 0, 0}));
  EXPECT_EQ(mover->CurrentPath(), nullptr);
  params->pathLimitTo = 4;
  params->repeats = 7;
  mover->MoveAlong(*line, params);
  game.Run(2);
  EXPECT_TRUE(Near(Pos(), {4, 0, 0}));
  params->pathLimitTo.reset();
  params->flip = true;
  mover->MoveAlong(*line, params);
  game.Run(1);
  EXPECT_TRUE(Near(mover->targetForward, {-1, 0, 0}));
  game.Run(1);
  EXPECT_TRUE(Near(Pos(), {0, 0, 0}));
}

TEST_F(SimplePathTest, ParametersMayServeManyMoves) {
  int completed = 0;
  bool wasFree = false;
  params->onComplete = {mover, [&] {
                          ++completed;
                          wasFree = !mover->CurrentPath();
                        }};
  for (int i = 1; i <= 3; ++i) {
    mover->MoveAlong(*line, params);
    game.Run(2.1);
    EXPECT_EQ(completed, i);
    EXPECT_TRUE(wasFree);
  }
}

TEST_F(SimplePathTest, MoverStaysWhereItIsWithoutAPlaceToGo) {
  mover->Owner().SetPosition({1, 2, 3});
  mover->MoveAlong(*NewPath({}), params);
  game.Run(0.5);
  EXPECT_EQ(Pos(), glm::vec3(1, 2, 3));
  SimplePath* gone = NewPath({{0, 0, 0}, {10, 0, 0}});
  mover->MoveAlong(*gone, params);
  game.Run(0.5);
  const glm::vec3 last = Pos();
  Destroy(&gone->Owner());
  game.Run(0.5);
  EXPECT_EQ(Pos(), last);
}

TEST_F(SimplePathTest, MoverFindsItsWayToAPath) {
  mover->Owner().SetPosition({6, 0, 5});
  float offset = 0;
  mover->MoveToPath(*line, offset);
  EXPECT_FLOAT_EQ(offset, 6);
  game.Run(1);
  EXPECT_TRUE(Near(Pos(), {6, 0, 0}));
}

TEST_F(SimplePathTest, MoverBeginsByItselfWhenNothingElseGoesOn) {
  auto* own = game.Spawn<SimplePathMover>([&](SimplePathMover& m) {
    m.autoPath = line;
    m.autoPathParams.repeats = -1;
  });
  const auto x = [&] { return own->Owner().Position().x; };
  game.Run(1);
  EXPECT_NEAR(x(), 5, 1e-3f);
  own->Owner().SetActive(false);
  own->Owner().SetActive(true);  // goes on where it was
  game.Run(0.5);
  EXPECT_NEAR(x(), 7.5f, 1e-3f);
  game.Run(1);
  EXPECT_NEAR(x(), 2.5f, 1e-3f);
}
