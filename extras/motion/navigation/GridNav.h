#pragma once
#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"
#include "motion/navigation/Grid.h"
#include "motion/paths/ProcessedLinearPath.h"

namespace ElbrinExtra::GridNav {

/// Cells that a collider of this object, or of one below it, reaches into cost as much as this says.
class GridNavCostArea : public engine::Component {
  DESCRIBED(GridNavCostArea, engine::Component)
 public:
  float cost = 1;
  virtual float Cost() const { return cost; }
};

/// Finds ways over the ground around obstacles, which are colliders.
class GridNav : public engine::Component {
  DESCRIBED(GridNav, engine::Component)
 public:
  bool setupOnAwake = true;
  engine::Bounds bounds;  // of the world; its height does not matter
  float cellSize = 1;
  std::int32_t blockLayerMask = 0, costLayerMask = 0;
  engine::TriggerQuery queryTrigger = engine::TriggerQuery::Hit;
  int overlapsMaxCount = 32;  // so many colliders at most decide what a cell costs
  bool costAsDifference = false;
  std::optional<engine::Bounds> ManualBounds;  // for callers: the grid does not look at it

  ElbrinExtra::GridNav::Grid* Grid() const { return grid_.get(); }
  void SetGrid(std::shared_ptr<ElbrinExtra::GridNav::Grid> grid) { grid_ = std::move(grid); }

  void Setup();
  /// All ways that were found so far become invalid.
  void Clear();
  /// Looks for obstacles again, in these boxes of the world or everywhere.
  void UpdateGrid(std::span<const engine::Bounds> boxes = {});

  /// Nothing in it when there is no way.
  struct Way {
    std::shared_ptr<GridPath> path;
    std::shared_ptr<Pathing::ProcessedLinearPath> processedPath;  // from one point to the other
  };
  Way GetPath(glm::vec3 from, glm::vec3 to);

  void OnWake() override;

 private:
  void InitGrid();
  void UpdateCell(Cell& cell);

  std::shared_ptr<ElbrinExtra::GridNav::Grid> grid_;
};

}  // namespace ElbrinExtra::GridNav
