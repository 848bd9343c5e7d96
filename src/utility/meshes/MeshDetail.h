#pragma once
#include <functional>
#include <optional>
#include <set>

#include "engine/render/Mesh.h"
#include "utility/core/Barycentric.h"

namespace ElbrinExtra::Meshes {

/// Answers what of a mesh is near a place. It knows the mesh as it was, and places as the mesh has them.
class MeshDetail {
 public:
  /// A box with a part of the mesh.
  struct Spatial {
    engine::Bounds bounds;
    std::vector<int> indexes;  // the corners in it
    std::vector<int> tris;     // triangles with at least one corner in it, by their place in `tris()`
  };
  using Except = std::function<bool(int index)>;  // corners that don't count

  explicit MeshDetail(const engine::Mesh& mesh);

  const std::vector<glm::vec3>& verts() const { return verts_; }
  const std::vector<std::uint32_t>& tris() const { return tris_; }  // those of all sub-meshes
  const std::vector<Spatial>& spatials() const { return spatials_; }

  // ---- boxes
  std::vector<const Spatial*> GetNearbySpatials(glm::vec3 pos, float radiusSqr, bool ordered = false) const;
  std::vector<const Spatial*> GetIntersectingSpatials(const engine::Bounds& bounds) const;
  const Spatial* GetNearestSpatial(glm::vec3 pos, float withinRadiusSqr = -1) const;

  // ---- corners and triangles
  std::set<int> GetNearbyVertIndices(glm::vec3 pos, float radiusSqr, const Except& except = {}) const;
  std::set<int> GetVertIndices(const engine::Bounds& bounds, const Except& except = {}) const;
  /// The box stands in another space.
  std::set<int> GetVertIndices(const engine::Bounds& bounds, const glm::mat4& vertToBounds,
                               const Except& except = {}) const;
  std::set<int> GetNearbyTriIndices(glm::vec3 pos, float radiusSqr) const;
  /// The nearest corner; the place itself when there is none.
  glm::vec3 GetClosestPoint(glm::vec3 from) const;

  // ---- the surface
  struct Nearest {
    float minDistSqr = 0;
    bool outside = false;  // before the surface, not behind it
    glm::vec3 projPos{0};
  };
  /// Only near triangles count, unless `maxDistSqr` is 0 or less; they may lie a little farther.
  std::optional<Nearest> GetDistanceSqr(glm::vec3 pos, float maxDistSqr) const;
  /// The texture coordinate at the place. A negative radius is none.
  std::optional<glm::vec2> CalculateUVCoordinate(glm::vec3 point, float radiusSqr) const;

 private:
  struct Projection {
    Barycentric place;  // of the foot in the triangle's plane
    glm::vec3 closestPointInTri;
    float distanceSqr;
  };
  /// Nothing for a triangle without area.
  std::optional<Projection> ProjectPointOnTriangle(glm::vec3 point, int tri) const;
  std::uint32_t Corner(int tri, int k) const { return tris_[static_cast<std::size_t>(tri + k)]; }

  std::vector<glm::vec3> verts_, norms_;
  std::vector<std::uint32_t> tris_;
  std::vector<glm::vec2> uvs_;
  std::vector<Spatial> spatials_;
};

}  // namespace ElbrinExtra::Meshes
