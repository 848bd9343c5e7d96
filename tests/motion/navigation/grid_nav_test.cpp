/*
 * Checks path finding on a grid of cells, first on bare grids and then on one that a GridNav
 * builds from box colliders. The bare grids need no scene: a test marks cells or sets costs and
 * asks for a path. The Yard fixture spawns a GridNav in a TestRuntime. Its tests place boxes, call
 * UpdateGrid so that the boxes reach the cells, and then ask for paths between world positions.
 */
#include "motion/navigation/GridNav.h"

#include <deque>

#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::GridNav;
using CellGrid = ElbrinExtra::GridNav::Grid;

namespace {

// Floods the grid breadth first, as an independent answer to compare GetPath with. The eight
// neighbours count, so a diagonal step passes even between two blocked cells. The start is not
// tested for being walkable, so the caller must open it.
bool AreJoined(CellGrid& grid, glm::ivec2 from, glm::ivec2 to) {
  ElbrinExtra::Grid<bool> seen(grid.Width(), grid.Length());
  std::deque<glm::ivec2> open{from};
  while (!open.empty()) {
    const glm::ivec2 at = open.front();
    open.pop_front();
    if (at == to) return true;
    for (int x = at.x - 1; x <= at.x + 1; ++x) {
      for (int z = at.y - 1; z <= at.y + 1; ++z) {
        if (!grid.IsInGrid(x, z) || seen(x, z) || grid.At(x, z).type != CellType::Walkable) continue;
        // Marked when it is queued, not when it is taken out, so that several neighbours can not
        // queue the same cell.
        seen(x, z) = true;
        open.push_back({x, z});
      }
    }
  }
  return false;
}

std::vector<glm::ivec2> Places(const std::vector<Cell>& cells) {
  std::vector<glm::ivec2> places;
  for (const Cell& cell : cells) places.push_back(cell.Coords());
  return places;
}

constexpr int kWalls = 3, kMud = 4;

/// Ground from (0, 0) to (10, 10) with cells of 1.
struct Yard : testing::Test {
  Yard() {
    nav = game.Spawn<GridNav>([](GridNav& one) {
      one.bounds = {{5, 0, 4.75f}, {10, 2, 9.5f}};
      // The masks hold one bit for each layer: layer 3 becomes 8 and layer 4 becomes 16.
      one.blockLayerMask = 1 << kWalls;
      one.costLayerMask = 1 << kMud;
    });
  }
  SceneObject* PlaceBox(int layer, glm::vec3 at, glm::vec3 size) {
    SceneObject* box = Spawn("box");
    box->layer = layer;
    box->SetPosition(at);
    box->Add<BoxCollider>()->SetSize(size);
    return box;
  }
  TestRuntime game;
  GridNav* nav;
};

}  // namespace

TEST(Grid, FindsAWayExactlyWhereThereIsOne) {
  // The fixed seed gives the same grids on each run, so the round number printed on a failure
  // leads back to the same grid.
  Random random(7);
  int found = 0;
  for (int round = 0; round < 1000; ++round) {
    CellGrid grid(random.Range(2, 14), random.Range(2, 14));
    for (int x = 0; x < grid.Width(); ++x) {
      for (int z = 0; z < grid.Length(); ++z) {
        if (random.Value() < 0.45f) grid.At(x, z).type = CellType::NonWalkable;
      }
    }
    const glm::ivec2 from(0, 0), to(grid.Width() - 1, grid.Length() - 1);
    // The random fill may have blocked the two corners. They are opened again, since AreJoined
    // does not check its start.
    grid.At(from.x, from.y).type = grid.At(to.x, to.y).type = CellType::Walkable;
    const auto path = grid.GetPath(from.x, from.y, to.x, to.y);
    ASSERT_EQ(path != nullptr, AreJoined(grid, from, to)) << round;
    if (!path) continue;
    ++found;
    for (std::size_t i = 0; i < path->cells.size(); ++i) {
      ASSERT_EQ(path->cells[i].type, CellType::Walkable);
      // The first cell is compared with itself, a step of 0. Later ones may differ by 1 in x, in z
      // or in both.
      const glm::ivec2 step = glm::abs(path->cells[i].Coords() - path->cells[i ? i - 1 : 0].Coords());
      ASSERT_LE(std::max(step.x, step.y), 1);
    }
  }
  // Without this the test could pass with hardly a path to look at.
  EXPECT_GT(found, 100);
}

TEST(Grid, KeepsTheCellsWhereAWayTurns) {
  CellGrid grid(10, 10);
  // The way is the diagonal (0, 0), (1, 1), (2, 2), (3, 3). It has no turn, so just its two ends
  // stay in optimizedCells.
  const auto path = grid.GetPath(0, 0, 3, 3);
  EXPECT_EQ(path->cells.size(), 4u);
  EXPECT_EQ(Places(path->optimizedCells), (std::vector<glm::ivec2>{{0, 0}, {3, 3}}));
  // This compares pointers: asking again on an unchanged grid returns the same path object.
  EXPECT_EQ(grid.GetPath(0, 0, 3, 3), path);
}

TEST(Grid, StepsCostWhatTheCellsSay) {
  CellGrid grid(3, 1);
  grid.At(1, 0).cost = grid.At(2, 0).cost = 5;
  EXPECT_FLOAT_EQ(grid.TraverseCost(&grid.At(0, 0), &grid.At(1, 0)), 5);
  EXPECT_FLOAT_EQ(grid.TraverseCost(&grid.At(1, 0), &grid.At(2, 0)), 5);
  // Now the change of cost counts: a step from 5 to 5 costs 1, while the step up from the first
  // cell still costs 5.
  grid.CostAsDifference = true;
  EXPECT_FLOAT_EQ(grid.TraverseCost(&grid.At(0, 0), &grid.At(1, 0)), 5);
  EXPECT_FLOAT_EQ(grid.TraverseCost(&grid.At(1, 0), &grid.At(2, 0)), 1);
}

TEST_F(Yard, LeadsAroundAnObstacleThatMovedIntoTheWay) {
  const glm::vec3 from(0.5f, 0, 5.5f), to(9.5f, 0, 5.5f);
  SceneObject* crate = PlaceBox(kWalls, {5.5f, 0, 1.5f}, {0.8f, 1, 2.8f});
  nav->UpdateGrid();
  const auto straight = nav->GetPath(from, to);
  EXPECT_EQ(straight.path->optimizedCells.size(), 2u);
  EXPECT_FLOAT_EQ(straight.processedPath->length(), 9);

  const auto move = [&](glm::vec3 place) {
    // The old bounds must be read before the crate moves. UpdateGrid gets both boxes, because the
    // cells it left have to open and those it entered have to close.
    const Bounds before = crate->Get<BoxCollider>()->WorldBounds();
    crate->SetPosition(place);
    nav->UpdateGrid(std::array{before, crate->Get<BoxCollider>()->WorldBounds()});
  };
  // The crate now covers z from 7.1 to 9.9. It jumped over row 5 without resting there, so the old
  // path stays valid.
  move({5.5f, 0, 8.5f});
  EXPECT_FALSE(straight.path->IsInvalid()) << "it passed by";
  // Here it covers z from 4.1 to 6.9, which is rows 4 to 6 of column 5, the cells ruled out at the
  // end.
  move({5.5f, 0, 5.5f});
  EXPECT_TRUE(straight.path->IsInvalid());
  const auto around = nav->GetPath(from, to);
  EXPECT_GT(around.processedPath->length(), 9);
  for (const Cell& cell : around.path->cells) EXPECT_FALSE(cell.x == 5 && cell.z > 3 && cell.z < 7);
}

TEST_F(Yard, BeginsAndEndsWhereItWasAsked) {
  PlaceBox(kWalls, {2.5f, 0, 2.5f}, {0.8f, 1, 0.8f});
  nav->UpdateGrid();
  const auto points = [this](glm::vec3 from, glm::vec3 to) {
    std::vector<glm::vec3> found;
    const auto path = nav->GetPath(from, to).processedPath;
    for (const auto& point : path->points()) found.push_back(point.pos);
    return found;
  };
  // Both places lie in cell (7, 7), so the path is the start alone.
  EXPECT_TRUE(Near(points({7.2f, 0, 7.1f}, {7.9f, 0, 7.8f}), {{7.2f, 0, 7.1f}})) << "within one cell";
  // The goal is outside the ground, which ends at x = 10. The path runs to the centre of the last
  // cell, (9.5, 7.5), and from there to the place asked for.
  EXPECT_TRUE(
      Near(points({7.2f, 0, 7.1f}, {12, 0, 7.5f}), {{7.2f, 0, 7.1f}, {9.5f, 0, 7.5f}, {12, 0, 7.5f}}));
  // The start lies in the blocked cell (2, 2), so the path begins at the centre of its free
  // neighbour (3, 2) instead.
  const std::vector<glm::vec3> fromObstacle = points({2.4f, 0, 2.4f}, {8.2f, 0, 2.4f});
  EXPECT_TRUE(Near(fromObstacle.front(), {3.5f, 0, 2.5f}));
  EXPECT_TRUE(Near(fromObstacle.back(), {8.2f, 0, 2.4f}));
}

TEST_F(Yard, PrefersDryGround) {
  // The mud leaves rows 0, 1 and 9 dry. Going round takes no more steps than going through: 4
  // diagonal, 1 straight, 4 diagonal.
  SceneObject* mud = PlaceBox(kMud, {5, 0, 5.5f}, {0.8f, 1, 6.8f});
  mud->Add<GridNavCostArea>()->cost = 50;
  nav->UpdateGrid();
  EXPECT_FLOAT_EQ(nav->Grid()->At(5, 5).cost, 50);
  EXPECT_FLOAT_EQ(nav->Grid()->At(7, 5).cost, 1);
  for (const Cell& cell : nav->GetPath({0.5f, 0, 5.5f}, {9.5f, 0, 5.5f}).path->cells) EXPECT_EQ(cell.cost, 1);
}

TEST_F(Yard, SaysWhenThereIsNoFreeCell) {
  // The box reaches from -1 to 11 and so covers the whole ground.
  PlaceBox(kWalls, {5, 0, 5}, {12, 1, 12});
  nav->UpdateGrid();
  EXPECT_FALSE(nav->GetPath({1, 0, 1}, {5, 0, 5}).path);
  EXPECT_TRUE(game.HasLogged("Can not find walkable spot near n1"));
  // Cells are numbered 0 to 9, so x = 10 is outside. That gives null and a message of its own.
  EXPECT_FALSE(nav->Grid()->GetPath(0, 0, 10, 0));
  EXPECT_TRUE(game.HasLogged("Coordinates not in grid"));
}
