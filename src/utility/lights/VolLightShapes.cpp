#include "utility/lights/VolLightShapes.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "utility/core/Math3DUtils.h"
#include "utility/core/MathExtensions.h"
#include "utility/meshes/MeshDetail.h"

using engine::Bounds;

namespace ElbrinExtra {

DESCRIBE(VolLightBox) { type.Field<&VolLightBox::localBounds>("localBounds"); }
DESCRIBE(VolLightCapsule) {
  type.Field<&VolLightCapsule::radius>("radius");
  type.Field<&VolLightCapsule::length>("length");
}
DESCRIBE(VolLightCone) {
  type.Field<&VolLightCone::softAtEnd>("softAtEnd");
  type.Field<&VolLightCone::radius>("radius");
  type.Field<&VolLightCone::length>("length");
  type.Field<&VolLightCone::angle>("angle");
}
DESCRIBE(VolLightMesh) {
  type.Field<&VolLightMesh::mesh>("mesh");
  type.Field<&VolLightMesh::mf>("mf");
}

namespace {

float LengthSqr(glm::vec3 way) { return glm::dot(way, way); }

}  // namespace

float VolLightBox::GetValue(glm::vec3 position) const {
  const glm::vec3 point = Owner().ToLocal(position);
  if (!localBounds.Contains(point)) return 0;
  const float distance = MathExtensions::InsideDistance(localBounds, point);
  return Rim(distance * distance);
}

// ---- capsule

float VolLightCapsule::GetValue(glm::vec3 position) const {
  glm::vec3 way = Owner().ToLocal(position);
  if (length > 0) way.x -= std::clamp(way.x, -length / 2, length / 2);
  const float inside = radius * radius - LengthSqr(way);
  return inside < 0 ? 0 : Rim(inside);
}

Bounds VolLightCapsule::GetLocalBounds() const {
  const float across = 2 * radius;
  return {{0, 0, 0}, {std::max(0.0f, length) + across, across, across}};
}

// ---- cone

float VolLightCone::RadiusAt(float part) const {
  return radius + part * length * std::tan(glm::radians(angle));
}

float VolLightCone::GetValue(glm::vec3 position) const {
  const glm::vec3 way = Owner().ToLocal(position) - LConeStart(), forward = LConeForward();
  const float along = glm::dot(way, forward), part = along / length;
  if (!(part >= 0 && part <= 1)) return 0;
  const float wide = RadiusAt(part);
  float inside = wide * wide - LengthSqr(way - forward * along);
  if (inside < 0) return 0;
  const float left = length - along;
  if (softAtEnd && left <= softness) inside = std::min(inside, left * left);
  return Rim(inside);
}

std::array<glm::vec3, 8> VolLightCone::GetLocalCornerPoints() const {
  const glm::vec3 start = LConeStart(), end = start + LConeForward() * length;
  std::array<glm::vec3, 8> points;
  for (std::size_t i = 0; i < 4; ++i) {
    const float turn = glm::radians(90.0f * static_cast<float>(i));
    const glm::vec3 side = glm::angleAxis(turn, LConeForward()) * LConeRight();
    points[2 * i] = start + side * RadiusAt(0);
    points[2 * i + 1] = end + side * RadiusAt(1);
  }
  return points;
}

Bounds VolLightCone::GetLocalBounds() const { return Math3DUtils::GetBounds(GetLocalCornerPoints()); }

// ---- mesh

VolLightMesh::VolLightMesh() = default;
VolLightMesh::~VolLightMesh() = default;

engine::Mesh* VolLightMesh::Mesh() const {
  engine::Mesh* shown = mf ? mf->SharedMesh() : nullptr;
  return shown ? shown : mesh.Get();
}

const Meshes::MeshDetail* VolLightMesh::Detail() const {
  if (!detail_ && Mesh()) detail_ = std::make_unique<Meshes::MeshDetail>(*Mesh());
  return detail_.get();
}

Bounds VolLightMesh::LocalBounds() const {
  if (!Mesh()) return {};
  const Bounds& around = Mesh()->GetBounds();
  return {around.center, around.size + 2 * softness};
}

float VolLightMesh::GetValue(glm::vec3 position) const {
  const glm::vec3 point = Owner().ToLocal(position);
  if (!Detail() || !LocalBounds().Contains(point)) return 0;
  const auto nearest = Detail()->GetDistanceSqr(point, 0);
  if (!nearest) return 0;
  if (!nearest->outside) return 1;
  return softness > 0 ? engine::Clamp01(1 - std::sqrt(nearest->minDistSqr) / softness) : 0;
}

}  // namespace ElbrinExtra
