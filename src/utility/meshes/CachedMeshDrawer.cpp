#include "utility/meshes/CachedMeshDrawer.h"

#include <map>
#include <set>
#include <unordered_map>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Mesh.h"

using engine::Mesh;
using engine::Ref;

namespace ElbrinExtra::Shadows {

DESCRIBE(CachedMeshDrawer) {}

namespace {

struct SharedMeshes {
  std::map<std::int64_t, std::shared_ptr<Mesh>> byKey;
  std::unordered_map<Ref<const Mesh>, std::set<const CachedMeshDrawer*>> users;  // each leaves before it ends
};
SharedMeshes& Shared() { return engine::Static<SharedMeshes>(); }

}  // namespace

void CachedMeshDrawer::Bake() {
  ClearBaked();
  if (const auto mesh = TryGet(*this)) {
    Show(mesh);
  } else {
    SimpleMeshDrawer::Bake();
  }
  Register(*this, *BakedMesh());
}

void CachedMeshDrawer::ClearBaked() {
  if (BakedMesh()) Release(*this, *BakedMesh());
  SimpleMeshDrawer::ClearBaked();
}

std::shared_ptr<Mesh> CachedMeshDrawer::DoBake() const {
  auto mesh = SimpleMeshDrawer::DoBake();
  Cache(*this, mesh);
  return mesh;
}

// ---- the meshes that they share

std::shared_ptr<Mesh> CachedMeshDrawer::TryGet(const CachedMeshDrawer& obj) {
  const auto found = Shared().byKey.find(GetDictKey(obj));
  return found == Shared().byKey.end() ? nullptr : found->second;
}

void CachedMeshDrawer::Cache(const CachedMeshDrawer& obj, const std::shared_ptr<Mesh>& mesh) {
  Shared().byKey[GetDictKey(obj)] = mesh;
}

void CachedMeshDrawer::Register(const CachedMeshDrawer& obj, const Mesh& mesh) {
  Shared().users[&mesh].insert(&obj);
}

void CachedMeshDrawer::Release(const CachedMeshDrawer& obj, const Mesh& mesh) {
  auto& [byKey, users] = Shared();
  if (const auto showing = users.find(&mesh); showing != users.end()) {
    showing->second.erase(&obj);
    if (!showing->second.empty()) return;
    users.erase(showing);
  }
  const auto cached = byKey.find(GetDictKey(obj));
  if (cached != byKey.end() && cached->second.get() == &mesh) byKey.erase(cached);
}

std::int64_t CachedMeshDrawer::GetDictKey(const CachedMeshDrawer& obj) {
  std::int64_t key = AddHash(obj.reverseTriangles, Hash(obj.path.points));
  for (const Pathing::LinearPath& hole : obj.holes) {
    if (const std::int64_t hash = Hash(hole.points)) key = AddHash(key, hash);
  }
  return key;
}

std::int64_t CachedMeshDrawer::Hash(const std::vector<glm::vec3>& points) {
  std::int64_t hash = 0;
  for (const glm::vec3 point : points) {
    std::size_t own = 0;
    for (const float x : {point.x, point.y, point.z}) own = own * 31 + std::hash<float>()(x);
    hash = AddHash(hash, static_cast<std::int32_t>(own));
  }
  return hash;
}

/// It wraps around.
std::int64_t CachedMeshDrawer::AddHash(std::int64_t h0, std::int64_t h2) {
  return static_cast<std::int64_t>(static_cast<std::uint64_t>(h2) + 31 * static_cast<std::uint64_t>(h0));
}

}  // namespace ElbrinExtra::Shadows
