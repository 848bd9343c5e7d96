#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/base/RectInt.h"
#include "utility/core/Grid.h"

namespace ElbrinExtra::GridNav {

enum class CellType : std::uint8_t { Walkable, NonWalkable };

struct Cell {
  int x = 0, z = 0;
  float cost = 1;  // of a step onto it
  CellType type = CellType::Walkable;

  glm::ivec2 Coords() const { return {x, z}; }
  bool IsCoords(int cx, int cz) const { return x == cx && z == cz; }
};

/// A way from cell to cell, as the grid was when it was found.
class GridPath {
 public:
  GridPath(const std::vector<const Cell*>& way);

  std::vector<Cell> cells;           // all of them
  std::vector<Cell> optimizedCells;  // the first, the last, and those where it turns
  engine::RectInt bounds;            // from the smallest to the largest cell

  const Cell& Start() const { return cells.front(); }
  const Cell& Target() const { return cells.back(); }
  /// The grid has changed on the way: ask for another one.
  bool IsInvalid() const { return isInvalid_; }
  void Invalidate() { isInvalid_ = true; }
  /// Whether a straight part of the way lies in the region. That of a slanted part is the box around it.
  bool DetailedOverlaps(const engine::RectInt& region, bool includeTouch) const;

 private:
  bool isInvalid_ = false;
};

/// Square cells over a part of the ground, and the ways between them. A way that was found is kept for the
/// next one who asks, until the grid changes there.
class Grid {
 public:
  Grid(int w, int l);

  bool CostAsDifference = false;  // a step costs what the two cells differ by, and 1
  float PositionY = 0;            // of the middle of all cells
  glm::vec3 CellExtends{1};       // half the size of the box in which a cell looks for obstacles
  engine::Rect Bounds{0, 0, 1, 1};

  int Width() const { return cells_.Width(); }
  int Length() const { return cells_.Height(); }
  Cell& At(int x, int z) { return cells_(x, z); }

  // From cells to the ground and back. The middle of cell (x, z) is at (x + 0.5, z + 0.5).
  glm::vec2 GetPosition(float cx, float cz, bool clamped = false) const;
  /// Nothing outside the grid, unless it is clamped.
  std::optional<glm::ivec2> GetCoords(float x, float z, bool clamped = false) const;
  bool IsInGrid(int cx, int cz) const { return cells_.Contains(cx, cz); }

  /// Null when there is none. A blocked end is replaced by a free cell near it.
  std::shared_ptr<GridPath> GetPath(int x1, int z1, int x2, int z2);
  /// The points of the way on the ground. It begins and ends at the given places where these lie in its first
  /// and last cell, or outside the grid.
  std::vector<glm::vec3> ProcessPositions(const GridPath& path, float y, glm::vec3 startPos,
                                          glm::vec3 targetPos) const;
  /// Forgets the ways that lead through these regions, or all ways when there are none.
  void ClearCachedPaths(std::span<const engine::RectInt> regions = {});

  float TraverseCost(const Cell* curr, const Cell* next) const;
  static float ManhattanDistance(const Cell* c1, const Cell* c2);
  std::vector<const Cell*> GetNeighbors(const Cell* c) const;  // those of the same type
  std::vector<const Cell*> GetAllNeighbors(const Cell* c) const;

 private:
  std::shared_ptr<GridPath> CalculatePath(int x1, int z1, int x2, int z2) const;
  const Cell* FindFree(const Cell* from, const Cell* towards) const;
  bool IsIn(const Cell& cell, glm::vec3 position) const;

  ElbrinExtra::Grid<Cell> cells_;
  std::map<std::array<int, 4>, std::shared_ptr<GridPath>> cachedPaths_;
};

}  // namespace ElbrinExtra::GridNav
