/*
 * Finds ways between the cells of a grid and turns them into points in the world. GetPath answers
 * from a cache and leaves the search to CalculatePath, which moves blocked ends to free cells and
 * then runs A* over neighbors of the same type. The resulting GridPath keeps each cell of the way
 * and also a list cut down to its corners, on which the bounds, the overlap test and
 * ProcessPositions rest. ClearCachedPaths uses the first two to drop the paths that touch given
 * regions.
 */
#include "motion/navigation/Grid.h"

#include "engine/base/Numbers.h"
#include "engine/object/Log.h"
#include "motion/search/Pathfindings.h"
#include "utility/core/MathExtensions.h"

using engine::RectInt;

namespace ElbrinExtra::GridNav {

// ---- ways

GridPath::GridPath(const std::vector<const Cell*>& way) {
  // Compares slopes by cross multiplication, which needs no division: (0,0), (1,1), (2,2) give 1
  // on both sides.
  const auto isOnLine = [](const Cell& a, const Cell& b, const Cell& c) {
    return (c.x - b.x) * (b.z - a.z) == (c.z - b.z) * (b.x - a.x);
  };
  for (const Cell* cell : way) {
    cells.push_back(*cell);
    const std::size_t count = optimizedCells.size();
    // The middle one of three cells in line is dropped: (0,0), (1,0), (2,0), (2,1) leaves (0,0),
    // (2,0), (2,1).
    if (count > 1 && isOnLine(optimizedCells[count - 2], optimizedCells[count - 1], *cell))
      optimizedCells.pop_back();
    optimizedCells.push_back(*cell);
  }
  // Starts without size at the first cell and grows. The corners are enough, since the dropped
  // cells lie between them.
  bounds = {Start().x, Start().z, 0, 0};
  for (const Cell& cell : optimizedCells) bounds = MathExtensions::Encapsulate(bounds, cell.Coords());
}

bool GridPath::DetailedOverlaps(const RectInt& region, bool includeTouch) const {
  // A way of one cell has no stretch between corners, so the cell is paired with itself. That
  // rectangle has no area, so touching counts for it whatever the caller asked.
  const bool isPoint = optimizedCells.size() == 1;
  for (std::size_t i = isPoint ? 0 : 1; i < optimizedCells.size(); ++i) {
    const Cell &a = optimizedCells[isPoint ? i : i - 1], &b = optimizedCells[i];
    // A slanting stretch is tested by the rectangle around it, so a region beside the line but
    // inside that rectangle counts as well.
    const RectInt part = MathExtensions::Encapsulate(RectInt{a.x, a.z, 0, 0}, b.Coords());
    if (MathExtensions::Overlaps(part, region, includeTouch || isPoint)) return true;
  }
  return false;
}

// ---- cells

Grid::Grid(int w, int l) : cells_(std::max(1, w), std::max(1, l)) {
  // Both sizes were raised to at least 1, so there is at least one cell.
  for (int z = 0; z < Length(); ++z) {
    for (int x = 0; x < Width(); ++x) cells_(x, z) = {x, z};
  }
}

glm::vec2 Grid::GetPosition(float cx, float cz, bool clamped) const {
  const glm::vec2 size(Width(), Length());
  glm::vec2 place(cx, cz);
  if (clamped) place = glm::clamp(place, glm::vec2(0), size);
  // Whole numbers are cell borders and halves are middles. With bounds from 0 to 20 over 10 cells,
  // 2.5 gives 5, the middle of the third cell.
  return Bounds.Position() + Bounds.Size() * place / size;
}

std::optional<glm::ivec2> Grid::GetCoords(float x, float z, bool clamped) const {
  const auto toCell = [](float way, float size, int count) {
    // Bounds without size would divide by zero; everything then falls to cell 0.
    return engine::ToInt(size == 0 ? 0 : way / size * static_cast<float>(count));
  };
  glm::ivec2 cell(toCell(x - Bounds.x, Bounds.width, Width()), toCell(z - Bounds.y, Bounds.height, Length()));
  // The last cell is count - 1, whereas GetPosition clamps to the count itself, which is the far
  // border.
  if (clamped) cell = glm::clamp(cell, glm::ivec2(0), glm::ivec2(Width(), Length()) - 1);
  return IsInGrid(cell.x, cell.y) ? std::optional(cell) : std::nullopt;
}

std::vector<const Cell*> Grid::GetAllNeighbors(const Cell* c) const {
  static constexpr glm::ivec2 around[]{{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}};
  std::vector<const Cell*> neighbors;
  for (const glm::ivec2 step : around) {
    const glm::ivec2 place = c->Coords() + step;
    if (IsInGrid(place.x, place.y)) neighbors.push_back(&cells_(place.x, place.y));
  }
  return neighbors;
}

std::vector<const Cell*> Grid::GetNeighbors(const Cell* c) const {
  std::vector<const Cell*> neighbors = GetAllNeighbors(c);
  // A search that begins on a walkable cell therefore stays on walkable ones.
  std::erase_if(neighbors, [c](const Cell* other) { return other->type != c->type; });
  return neighbors;
}

float Grid::TraverseCost(const Cell* curr, const Cell* next) const {
  // The added 1 keeps level ground from being free: from cost 3 to 5 is 3, and from 3 to 3 is 1.
  const float cost = CostAsDifference ? std::abs(next->cost - curr->cost) + 1 : next->cost;
  // A slanting step is longer by the root of 2, so a cost of 3 becomes about 4.24.
  return curr->x != next->x && curr->z != next->z ? cost * 1.4142135f : cost;
}

float Grid::ManhattanDistance(const Cell* c1, const Cell* c2) {
  return static_cast<float>(std::abs(c1->x - c2->x) + std::abs(c1->z - c2->z));
}

// ---- searches

std::shared_ptr<GridPath> Grid::GetPath(int x1, int z1, int x2, int z2) {
  // The order of the ends counts, so the way back is searched and kept on its own.
  const std::array<int, 4> key{x1, z1, x2, z2};
  const auto known = cachedPaths_.find(key);
  if (known != cachedPaths_.end()) return known->second;
  std::shared_ptr<GridPath> path = CalculatePath(x1, z1, x2, z2);
  // Failures are not kept, so a later call tries again.
  if (path) cachedPaths_[key] = path;
  return path;
}

std::shared_ptr<GridPath> Grid::CalculatePath(int x1, int z1, int x2, int z2) const {
  if (!IsInGrid(x1, z1) || !IsInGrid(x2, z2)) {
    engine::LogError("Coordinates not in grid");
    return nullptr;
  }
  const Cell *start = &cells_(x1, z1), *target = &cells_(x2, z2);
  // The start is settled first, because the search for a free target then leans towards the start
  // that was really chosen.
  start = FindFree(start, target);
  if (!start) {
    engine::LogError("Can not find walkable spot near n1");
    return nullptr;
  }
  target = FindFree(target, start);
  if (!target) {
    engine::LogError("Can not find walkable spot near n2");
    return nullptr;
  }
  std::vector<const Cell*> way;
  const bool isFound = Pathing::Pathfindings::AStar(
      start, target, [this](const Cell* cell) { return GetNeighbors(cell); },
      [this](const Cell* from, const Cell* to) { return TraverseCost(from, to); }, &ManhattanDistance, way);
  return isFound ? std::make_shared<GridPath>(way) : nullptr;
}

/// The cell itself, or a free one near it; null when all are blocked.
const Cell* Grid::FindFree(const Cell* from, const Cell* towards) const {
  if (from->type == CellType::Walkable) return from;
  std::vector<const Cell*> way;
  // Goes over all neighbors, whatever their type, since a blocked cell may have only blocked ones
  // around it. The way ends at the free cell, which is what the caller gets.
  Pathing::Pathfindings::ShortestPath(
      from, [](const Cell* cell) { return cell->type == CellType::Walkable; },
      [this](const Cell* cell) { return GetAllNeighbors(cell); },
      [this](const Cell* a, const Cell* b) { return TraverseCost(a, b); },
      [towards](const Cell* cell) { return ManhattanDistance(cell, towards); }, way);
  return way.empty() ? nullptr : way.back();
}

bool Grid::IsIn(const Cell& cell, glm::vec3 position) const {
  // Outside the grid GetCoords gives no value, which equals no cell.
  return GetCoords(position.x, position.z) == cell.Coords();
}

std::vector<glm::vec3> Grid::ProcessPositions(const GridPath& path, float y, glm::vec3 startPos,
                                              glm::vec3 targetPos) const {
  std::vector<glm::vec3> points;
  for (const Cell& cell : path.optimizedCells) {
    const glm::vec2 middle =
        GetPosition(static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.z) + 0.5f);
    points.push_back({middle.x, y, middle.y});
  }
  // Taken before a start from outside is inserted, which would change the count.
  const bool isPoint = points.size() == 1;
  // A start inside the first cell replaces its middle, and one off the grid is put before it. One
  // in another cell, as when a blocked start was moved, is left out, so the way begins at the
  // middle of the free cell.
  if (IsIn(path.Start(), startPos)) {
    points.front() = startPos;
  } else if (!GetCoords(startPos.x, startPos.z)) {
    points.insert(points.begin(), startPos);
  }
  if (isPoint) return points;
  if (IsIn(path.Target(), targetPos)) {
    points.back() = targetPos;
  } else if (!GetCoords(targetPos.x, targetPos.z)) {
    points.push_back(targetPos);
  }
  return points;
}

void Grid::ClearCachedPaths(std::span<const RectInt> regions) {
  std::erase_if(cachedPaths_, [regions](const auto& entry) {
    GridPath& path = *entry.second;
    // Without regions every path goes. Otherwise the cheap test of the bounds comes first, and
    // only paths that pass it are checked stretch by stretch.
    const bool isTouched =
        regions.empty() || std::any_of(regions.begin(), regions.end(), [&path](const RectInt& region) {
          return MathExtensions::Overlaps(region, path.bounds, true) && path.DetailedOverlaps(region, true);
        });
    // The path is shared, so others may still hold it after the cache lets it go.
    if (isTouched) path.Invalidate();
    return isTouched;
  });
}

}  // namespace ElbrinExtra::GridNav
