#include "motion/navigation/GridNav.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "motion/paths/LinearPath.h"
#include "utility/core/MathExtensions.h"

using engine::Bounds;
using engine::RectInt;

namespace ElbrinExtra::GridNav {

DESCRIBE(GridNavCostArea) { type.Field<&GridNavCostArea::cost>("cost"); }

DESCRIBE(GridNav) {
  type.Field<&GridNav::setupOnAwake>("setupOnAwake");
  type.Field<&GridNav::bounds>("bounds");
  type.Field<&GridNav::cellSize>("cellSize");
  type.Field<&GridNav::blockLayerMask>("blockLayerMask");
  type.Field<&GridNav::costLayerMask>("costLayerMask");
  type.Field<&GridNav::queryTrigger>("queryTrigger");
  type.Field<&GridNav::overlapsMaxCount>("overlapsMaxCount");
  type.Field<&GridNav::costAsDifference>("costAsDifference");
}

void GridNav::OnWake() {
  if (setupOnAwake) Setup();
}

void GridNav::Setup() {
  Clear();
  InitGrid();
  UpdateGrid();
}

void GridNav::Clear() {
  if (grid_) grid_->ClearCachedPaths();
}

void GridNav::InitGrid() {
  const engine::Rect area = MathExtensions::AsRectTopDown(bounds);
  const glm::ivec2 count = MathExtensions::Ceiled<2>(area.Size() / cellSize);
  grid_ = std::make_shared<ElbrinExtra::GridNav::Grid>(count.x, count.y);
  grid_->CostAsDifference = costAsDifference;
  grid_->PositionY = Owner().Position().y;
  grid_->CellExtends = glm::vec3(cellSize / 2);
  grid_->Bounds = {area.x, area.y, cellSize * static_cast<float>(grid_->Width()),
                   cellSize * static_cast<float>(grid_->Length())};
}

void GridNav::UpdateCell(Cell& cell) {
  const glm::vec2 middle =
      grid_->GetPosition(static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.z) + 0.5f);
  const glm::vec3 center(middle.x, grid_->PositionY, middle.y);
  const glm::quat upright(1, 0, 0, 0);
  const bool isBlocked =
      engine::Physics::CheckBox(center, grid_->CellExtends, upright, {blockLayerMask, queryTrigger});
  cell.type = isBlocked ? CellType::NonWalkable : CellType::Walkable;

  std::optional<float> cost;
  std::vector<engine::Collider*> colliders =
      engine::Physics::OverlapBox(center, grid_->CellExtends, upright, {costLayerMask, queryTrigger});
  colliders.resize(std::min(colliders.size(), static_cast<std::size_t>(std::max(overlapsMaxCount, 0))));
  for (const engine::Collider* collider : colliders) {
    if (const auto* area = collider->Owner().GetInParents<GridNavCostArea>())
      cost = std::max(cost.value_or(0), area->Cost());
  }
  cell.cost = cost.value_or(1);
}

void GridNav::UpdateGrid(std::span<const Bounds> boxes) {
  if (!grid_) return;
  std::vector<RectInt> regions;
  for (const Bounds& box : boxes) {
    const glm::ivec2 from = *grid_->GetCoords(box.Min().x, box.Min().z, true),
                     to = *grid_->GetCoords(box.Max().x, box.Max().z, true);
    regions.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
  }
  const RectInt all{0, 0, grid_->Width() - 1, grid_->Length() - 1};
  ElbrinExtra::Grid<bool> isScanned(grid_->Width(), grid_->Length());
  for (const RectInt& region : regions.empty() ? std::vector{all} : regions) {
    for (int x = region.x; x <= region.xMax(); ++x) {
      for (int z = region.y; z <= region.yMax(); ++z) {
        if (!isScanned(x, z)) UpdateCell(grid_->At(x, z));
        isScanned(x, z) = true;
      }
    }
  }
  grid_->ClearCachedPaths(regions);
}

GridNav::Way GridNav::GetPath(glm::vec3 from, glm::vec3 to) {
  if (!grid_) return {};
  const glm::ivec2 start = *grid_->GetCoords(from.x, from.z, true), end = *grid_->GetCoords(to.x, to.z, true);
  const std::shared_ptr<GridPath> path = grid_->GetPath(start.x, start.y, end.x, end.y);
  if (!path) return {};
  const Pathing::LinearPath line{grid_->ProcessPositions(*path, grid_->PositionY, from, to), false};
  return {path, std::make_shared<Pathing::ProcessedLinearPath>(line)};
}

}  // namespace ElbrinExtra::GridNav
