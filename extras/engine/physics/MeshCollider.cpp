/*
 * Answers rays and shape queries from the triangles of a mesh. Both bring the question into the
 * space of the object, so that the corners of the mesh need not be transformed to be tested. A hit
 * goes back to the world once at the end, and Collect hands out world triangles just for those
 * near enough.
 */
#include "engine/physics/MeshCollider.h"

#include <glm/geometric.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// Calls with the three corners of each triangle.
template <class F> void ForEachTriangle(const MeshData& data, F&& call) {
  for (const std::vector<std::uint32_t>& corners : data.triangles) {
    // Corners left over at the end are ignored: seven of them make two triangles.
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) call(corners[i], corners[i + 1], corners[i + 2]);
  }
}

}  // namespace

DESCRIBE(MeshCollider) {
  type.Property<&MeshCollider::SharedMesh, &MeshCollider::SetSharedMesh>("mesh").Stored();
}

Bounds MeshCollider::WorldBounds() const {
  return (mesh_ ? mesh_->GetBounds() : Bounds()).At(Owner().LocalToWorld());
}

bool MeshCollider::Hit(const Ray& ray, float most, RaycastHit& hit) const {
  if (!mesh_) return false;
  // The direction is not normalized here, because hit.distance is used along the world ray as
  // well.
  const glm::vec3 origin = Owner().ToLocal(ray.origin), direction = Owner().VectorToLocal(ray.direction);
  const MeshData& data = mesh_->Data();
  bool isHit = false;
  ForEachTriangle(data, [&](std::uint32_t ia, std::uint32_t ib, std::uint32_t ic) {
    const glm::vec3 a = data.positions[ia], ab = data.positions[ib] - a, ac = data.positions[ic] - a;
    const glm::vec3 normal = glm::cross(ab, ac);
    const float approach = -glm::dot(direction, normal);
    // Passes over triangles seen from behind or edge-on, and keeps the divisions below from
    // dividing by zero.
    if (approach <= 0) return;
    const glm::vec3 from = origin - a, turned = glm::cross(from, direction);
    const float distance = glm::dot(from, normal) / approach;
    // The weights of the second and third corner; the first gets the rest. With b = 0.25 and c =
    // 0.25 it counts half. A negative weight or a sum above 1 lies outside.
    const float b = glm::dot(ac, turned) / approach, c = -glm::dot(ab, turned) / approach;
    if (distance < 0 || distance > most || b < 0 || c < 0 || b + c > 1) return;
    isHit = true;
    // Lowering the limit makes each later triangle beat the nearest so far.
    most = hit.distance = distance;
    hit.normal = normal;
    const std::vector<glm::vec2>& uv = data.texCoords[0];
    if (!uv.empty()) hit.texCoord = uv[ia] * (1 - b - c) + uv[ib] * b + uv[ic] * c;
  });
  if (!isHit) return false;
  hit.point = ray.At(hit.distance);
  // Normals need the transposed inverse to stay square to a surface that is scaled unevenly: at
  // scale (2, 1, 1), (1, 1, 0) becomes (0.5, 1, 0) before it is normalized.
  hit.normal = glm::normalize(glm::transpose(glm::mat3(Owner().WorldToLocal())) * hit.normal);
  return true;
}

void MeshCollider::Collect(const Bounds& around, std::vector<Solid>& solids) const {
  if (!mesh_) return;
  const Bounds near = around.At(Owner().WorldToLocal());
  const MeshData& data = mesh_->Data();
  ForEachTriangle(data, [&](std::uint32_t ia, std::uint32_t ib, std::uint32_t ic) {
    const glm::vec3 a = data.positions[ia], b = data.positions[ib], c = data.positions[ic];
    // Starts as a box without size at the first corner and grows over the others.
    Bounds triangle{a, glm::vec3(0)};
    triangle.Include(b);
    triangle.Include(c);
    if (!triangle.Meets(near)) return;
    solids.push_back(Solid::Triangle(Owner().ToWorld(a), Owner().ToWorld(b), Owner().ToWorld(c)));
  });
}

}  // namespace engine
