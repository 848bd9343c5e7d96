#include "utility/meshes/pipes/PipePath.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::PipeMesh {

DESCRIBE(RawPipePoint) {
  type.Field<&RawPipePoint::position>("position");
  type.Field<&RawPipePoint::radius>("radius");
}
DESCRIBE(RawPipePath) { type.Field<&RawPipePath::points>("points"); }

void PipePath::AppendPoint(std::shared_ptr<PipePoint> point) {
  PipePoint* last = points_.empty() ? nullptr : points_.back().get();
  PipePoint* added = points_.emplace_back(std::move(point)).get();
  added->SetPrev(last);
  if (last) last->SetNext(added);
  OnPointAppended(added);
}

void PipePath::AppendPoint(const RawPipePoint& raw) {
  auto point = engine::Make<PipePoint>();
  point->SetPos(raw.position);
  point->SetRadius(raw.radius);
  AppendPoint(std::move(point));
}

void PipePath::AppendPoints(std::span<const RawPipePoint> raws) {
  for (const RawPipePoint& raw : raws) AppendPoint(raw);
}

}  // namespace ElbrinExtra::PipeMesh
