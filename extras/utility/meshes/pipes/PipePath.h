#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/reflect/Type.h"
#include "utility/meshes/pipes/PipePoint.h"

namespace ElbrinExtra::PipeMesh {

struct RawPipePoint {
  DESCRIBED(RawPipePoint)
  glm::vec3 position{0};
  float radius = 0;
};

struct RawPipePath {
  DESCRIBED(RawPipePath)
  std::vector<RawPipePoint> points;
};

/// The points of a pipe, from its start. It only grows.
class PipePath {
 public:
  engine::Event<PipePoint*> OnPointAppended;

  auto begin() const { return points_.begin(); }
  auto end() const { return points_.end(); }
  int PointsCount() const { return static_cast<int>(points_.size()); }
  PipePoint* GetPoint(int i) const { return points_.at(static_cast<std::size_t>(i)).get(); }
  float Length() const { return points_.empty() ? 0 : points_.back()->TotalDist(); }

  void AppendPoint(std::shared_ptr<PipePoint> point);
  void AppendPoint(const RawPipePoint& raw);
  void AppendPoints(std::span<const RawPipePoint> raws);

 private:
  std::vector<std::shared_ptr<PipePoint>> points_;
};

}  // namespace ElbrinExtra::PipeMesh
