#include "utility/meshes/pipes/TestPipeMesh.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/core/RandomPicks.h"
#include "utility/runtime/ObjectExtensions.h"

using engine::Random;
using glm::vec3;

namespace ElbrinExtra::PipeMesh {

DESCRIBE(TestPipeMesh) {
  type.Field<&TestPipeMesh::config>("config");
  type.Field<&TestPipeMesh::rawPath>("rawPath");
  type.Field<&TestPipeMesh::autoRefresh>("autoRefresh");
  type.Field<&TestPipeMesh::randomizeFrameInterval>("randomizeFrameInterval");
  type.Field<&TestPipeMesh::addPointChance>("addPointChance");
  type.Field<&TestPipeMesh::maxPointsChangePerFrame>("maxPointsChangePerFrame");
}

void TestPipeMesh::OnEnable() {
  mesh_ = engine::Make<engine::Mesh>();
  mesh_->SetName("TestPipeMesh");
  if (auto* renderer = ObjectExtensions::AutoGetAndCache(this, renderer_, true))
    renderer->SetSharedMesh(mesh_);
  path_ = std::make_shared<PipePath>();
  path_->AppendPoints(rawPath.points);
  pipeMesh_ = engine::Make<ElbrinExtra::PipeMesh::PipeMesh>();
  pipeMesh_->TargetMesh = mesh_;
  pipeMesh_->Setup(config, path_);
}

void TestPipeMesh::OnDisable() {
  pipeMesh_->CleanUp();
  pipeMesh_ = nullptr;
  path_ = nullptr;
  mesh_ = nullptr;
}

void TestPipeMesh::OnFrame() {
  if (engine::Time().frame % static_cast<std::uint32_t>(std::max(randomizeFrameInterval, 1)) == 0)
    Randomize();
  if (!autoRefresh) return;
  Refresh();
  WriteMesh();
}

void TestPipeMesh::WriteMesh() {
  if (pipeMesh_) pipeMesh_->WriteMesh();
}

namespace {

vec3 RandomInBall() {
  Random& random = Random::Shared();
  for (;;) {
    const vec3 place(random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f));
    if (glm::dot(place, place) <= 1) return place;
  }
}

}  // namespace

void TestPipeMesh::Randomize() {
  Random& random = Random::Shared();
  if (random.Value() <= addPointChance) return AddPoint();
  std::vector<RawPipePoint*> points;
  for (RawPipePoint& point : rawPath.points) points.push_back(&point);
  const int count = std::min(
      {maxPointsChangePerFrame, random.Range(0, path_->PointsCount()), static_cast<int>(points.size())});
  const auto shuffled = RandomShuffle(points);
  for (int i = 0; shuffled && i < count; ++i) {
    RawPipePoint& point = *(*shuffled)[static_cast<std::size_t>(i)];
    point.position += RandomInBall() * 0.015f;
    point.radius = std::max(0.05f, point.radius + (random.Value() - 0.5f) * 0.01f);
  }
}

/// Straight on from the end.
void TestPipeMesh::AddPoint() {
  if (!path_) return;
  std::vector<RawPipePoint>& points = rawPath.points;
  RawPipePoint added{vec3(0), 0.2f};
  if (!points.empty()) {
    vec3 way = points.back().position - points[points.size() > 1 ? points.size() - 2 : 0].position;
    if (way == vec3(0)) way = vec3(1);
    added.position = points.back().position + engine::Normalized(way) * 1.5f;
  }
  points.push_back(added);
  path_->AppendPoint(added);
}

void TestPipeMesh::Refresh() {
  if (!path_) return;
  std::vector<PipePoint*> changed;
  const int count = std::min(static_cast<int>(rawPath.points.size()), path_->PointsCount());
  for (int i = 0; i < count; ++i) {
    const RawPipePoint& raw = rawPath.points[static_cast<std::size_t>(i)];
    PipePoint* point = path_->GetPoint(i);
    if (raw.position == point->Pos() && raw.radius == point->Radius()) continue;
    point->SetIsMassModifying(true);
    point->SetPos(raw.position);
    point->SetRadius(raw.radius);
    point->SetIsMassModifying(false);
    changed.push_back(point);
  }
  if (changed.empty()) return;
  for (int i = 0; i < path_->PointsCount(); ++i) path_->GetPoint(i)->ManualRecalculateAll();
  for (PipePoint* point : changed) point->InvokeChanged(ChangeFlags::All);
}

}  // namespace ElbrinExtra::PipeMesh
