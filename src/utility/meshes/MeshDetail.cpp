#include "utility/meshes/MeshDetail.h"

#include "engine/base/Numbers.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"
#include "utility/core/Math3DUtils.h"
#include "utility/core/MathExtensions.h"

using engine::Bounds;

namespace ElbrinExtra::Meshes {
namespace {

constexpr float kSpatialStepRatio = 0.1f;

float LengthSqr(glm::vec3 way) { return glm::dot(way, way); }

float DistanceSqr(const Bounds& box, glm::vec3 pos) {
  return LengthSqr(glm::max(glm::abs(pos - box.center) - box.size * 0.5f, 0.0f));
}

/// Boxes of equal size that fill a larger one.
struct Lattice {
  explicit Lattice(const Bounds& around) : step(around.size * kSpatialStepRatio) {
    bounds = Bounds::Between(around.Min() - step, around.Max() + step);
    for (int axis = 0; axis < 3; ++axis) {
      if (step[axis] > 0) count[axis] = std::max(1, engine::ToInt(std::ceil(bounds.size[axis] / step[axis])));
    }
  }

  Bounds At(glm::ivec3 cell) const {
    const glm::vec3 low = bounds.Min() + step * glm::vec3(cell);
    return Bounds::Between(low, low + step);
  }
  glm::ivec3 CellOf(glm::vec3 pos) const {
    glm::ivec3 cell(0);
    for (int axis = 0; axis < 3; ++axis) {
      if (step[axis] > 0)
        cell[axis] = engine::ToInt(std::floor((pos[axis] - bounds.Min()[axis]) / step[axis]));
    }
    return cell;
  }
  /// Nothing outside.
  std::optional<std::size_t> IndexOf(glm::ivec3 cell) const {
    if (glm::any(glm::lessThan(cell, glm::ivec3(0))) || glm::any(glm::greaterThanEqual(cell, count)))
      return std::nullopt;
    return static_cast<std::size_t>((cell.x * count.y + cell.y) * count.z + cell.z);
  }

  const glm::vec3 step;
  Bounds bounds;
  glm::ivec3 count{1};  // a flat mesh has one box on that axis
};

}  // namespace

MeshDetail::MeshDetail(const engine::Mesh& mesh)
    : verts_(mesh.Data().positions), norms_(mesh.Data().normals), uvs_(mesh.Data().texCoords[0]) {
  for (const auto& corners : mesh.Data().triangles) tris_.insert(tris_.end(), corners.begin(), corners.end());

  const Lattice lattice(mesh.GetBounds());
  for (int i = 0; i < lattice.count.x; ++i) {
    for (int j = 0; j < lattice.count.y; ++j) {
      for (int k = 0; k < lattice.count.z; ++k) spatials_.push_back({lattice.At({i, j, k}), {}, {}});
    }
  }
  std::vector<bool> isPlaced(verts_.size());
  for (int tri = 0; tri < static_cast<int>(tris_.size()); tri += 3) {
    std::set<std::size_t> cells;
    for (int k = 0; k < 3; ++k) {
      const std::uint32_t corner = Corner(tri, k);
      const glm::ivec3 place = lattice.CellOf(verts_[corner]);
      const auto cell = lattice.IndexOf(place);
      if (!cell) {
        engine::LogError(engine::Format("SPATIAL PROBLEM {0}",
                                        engine::Format("({0}, {1}, {2})", place.x, place.y, place.z)));
        continue;
      }
      if (!isPlaced[corner]) spatials_[*cell].indexes.push_back(static_cast<int>(corner));
      isPlaced[corner] = true;
      cells.insert(*cell);
    }
    for (const std::size_t cell : cells) spatials_[cell].tris.push_back(tri);
  }
  std::erase_if(spatials_,
                [](const Spatial& spatial) { return spatial.indexes.empty() || spatial.tris.empty(); });
}

// ---- boxes

std::vector<const MeshDetail::Spatial*> MeshDetail::GetNearbySpatials(glm::vec3 pos, float radiusSqr,
                                                                      bool ordered) const {
  std::vector<const Spatial*> found;
  for (const Spatial& spatial : spatials_) {
    if (DistanceSqr(spatial.bounds, pos) <= radiusSqr) found.push_back(&spatial);
  }
  if (ordered) {
    std::stable_sort(found.begin(), found.end(), [pos](const Spatial* a, const Spatial* b) {
      return DistanceSqr(a->bounds, pos) < DistanceSqr(b->bounds, pos);
    });
  }
  return found;
}

std::vector<const MeshDetail::Spatial*> MeshDetail::GetIntersectingSpatials(const Bounds& bounds) const {
  std::vector<const Spatial*> found;
  for (const Spatial& spatial : spatials_) {
    if (spatial.bounds.Meets(bounds)) found.push_back(&spatial);
  }
  return found;
}

const MeshDetail::Spatial* MeshDetail::GetNearestSpatial(glm::vec3 pos, float withinRadiusSqr) const {
  const Spatial* nearest = nullptr;
  float best = INFINITY;
  for (const Spatial& spatial : spatials_) {
    const float distance = DistanceSqr(spatial.bounds, pos);
    if (distance >= best || (withinRadiusSqr >= 0 && distance > withinRadiusSqr)) continue;
    best = distance;
    nearest = &spatial;
  }
  return nearest;
}

// ---- corners and triangles

namespace {

template <class F>
std::set<int> Collect(const std::vector<const MeshDetail::Spatial*>& spatials,
                      const MeshDetail::Except& except, F&& isIn) {
  std::set<int> found;
  for (const MeshDetail::Spatial* spatial : spatials) {
    for (const int index : spatial->indexes) {
      if (!(except && except(index)) && isIn(index)) found.insert(index);
    }
  }
  return found;
}

}  // namespace

std::set<int> MeshDetail::GetNearbyVertIndices(glm::vec3 pos, float radiusSqr, const Except& except) const {
  return Collect(GetNearbySpatials(pos, radiusSqr), except, [&](int index) {
    return LengthSqr(verts_[static_cast<std::size_t>(index)] - pos) <= radiusSqr;
  });
}

std::set<int> MeshDetail::GetVertIndices(const Bounds& bounds, const Except& except) const {
  return GetVertIndices(bounds, glm::mat4(1), except);
}

std::set<int> MeshDetail::GetVertIndices(const Bounds& bounds, const glm::mat4& vertToBounds,
                                         const Except& except) const {
  const Bounds box = MathExtensions::ToEnvelopedLocal(bounds, vertToBounds);
  return Collect(GetIntersectingSpatials(box), except, [&](int index) {
    return bounds.Contains(glm::vec3(vertToBounds * glm::vec4(verts_[static_cast<std::size_t>(index)], 1)));
  });
}

std::set<int> MeshDetail::GetNearbyTriIndices(glm::vec3 pos, float radiusSqr) const {
  std::set<int> found;
  for (const Spatial* spatial : GetNearbySpatials(pos, radiusSqr)) {
    for (const int tri : spatial->tris) {
      const auto projection = ProjectPointOnTriangle(pos, tri);
      if (projection && projection->distanceSqr <= radiusSqr) found.insert(tri);
    }
  }
  return found;
}

glm::vec3 MeshDetail::GetClosestPoint(glm::vec3 from) const {
  const Spatial* spatial = GetNearestSpatial(from);
  if (!spatial) return from;
  const auto distance = [&](int index) { return LengthSqr(verts_[static_cast<std::size_t>(index)] - from); };
  return verts_[static_cast<std::size_t>(
      *std::min_element(spatial->indexes.begin(), spatial->indexes.end(),
                        [&](int a, int b) { return distance(a) < distance(b); }))];
}

// ---- the surface

std::optional<MeshDetail::Projection> MeshDetail::ProjectPointOnTriangle(glm::vec3 point, int tri) const {
  const glm::vec3 a = verts_[Corner(tri, 0)], b = verts_[Corner(tri, 1)], c = verts_[Corner(tri, 2)];
  const glm::vec3 normal = glm::normalize(glm::cross(b - a, c - a));
  const glm::vec3 foot = point - normal * glm::dot(point - a, normal);
  const Barycentric place(a, b, c, foot);
  if (!std::isfinite(place.u + place.v)) return std::nullopt;
  glm::vec3 closest = foot;
  if (!place.IsInside()) {
    closest = Math3DUtils::ClosestPointOnSegment(foot, a, b).position;
    for (const glm::vec3 from : {a, b}) {
      const glm::vec3 other = Math3DUtils::ClosestPointOnSegment(foot, from, c).position;
      if (LengthSqr(other - foot) < LengthSqr(closest - foot)) closest = other;
    }
  }
  return Projection{place, closest, LengthSqr(closest - point)};
}

std::optional<MeshDetail::Nearest> MeshDetail::GetDistanceSqr(glm::vec3 pos, float maxDistSqr) const {
  std::optional<Nearest> nearest;
  const auto test = [&](int tri) {
    const auto projection = ProjectPointOnTriangle(pos, tri);
    if (!projection || (nearest && projection->distanceSqr > nearest->minDistSqr)) return;
    glm::vec3 front(0);
    for (int k = 0; k < 3 && !norms_.empty(); ++k) front += norms_[Corner(tri, k)];
    const glm::vec3 place = projection->closestPointInTri;
    nearest = {projection->distanceSqr, glm::dot(pos - place, front) > 0, place};
  };
  if (maxDistSqr > 0) {
    for (const Spatial* spatial : GetNearbySpatials(pos, maxDistSqr)) {
      for (const int tri : spatial->tris) test(tri);
    }
  } else {
    for (int tri = 0; tri < static_cast<int>(tris_.size()); tri += 3) test(tri);
  }
  return nearest;
}

std::optional<glm::vec2> MeshDetail::CalculateUVCoordinate(glm::vec3 point, float radiusSqr) const {
  const Spatial* spatial = GetNearestSpatial(point, radiusSqr);
  if (!spatial || uvs_.empty()) return std::nullopt;
  std::optional<glm::vec2> uv;
  float best = INFINITY;
  for (const int tri : spatial->tris) {
    const auto projection = ProjectPointOnTriangle(point, tri);
    if (!projection || projection->distanceSqr >= best) continue;
    best = projection->distanceSqr;
    uv = projection->place.Interpolate(uvs_[Corner(tri, 0)], uvs_[Corner(tri, 1)], uvs_[Corner(tri, 2)]);
  }
  return uv;
}

}  // namespace ElbrinExtra::Meshes
