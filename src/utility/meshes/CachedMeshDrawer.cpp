#include "utility/meshes/CachedMeshDrawer.h"

#include <map>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Mesh.h"

namespace ElbrinExtra::Shadows {

DESCRIBE(CachedMeshDrawer) {}

namespace {

/// All that counts for the mesh, one after another.
using Key = std::vector<float>;

void Add(Key& key, const Pathing::LinearPath& path) {
  key.push_back(static_cast<float>(path.points.size()));
  for (const glm::vec3 point : path.points) key.insert(key.end(), {point.x, point.z});
}

Key KeyOf(const SimpleMeshDrawer& drawer) {
  Key key{drawer.reverseTriangles ? 1.0f : 0.0f};
  Add(key, drawer.path);
  for (const Pathing::LinearPath& hole : drawer.holes) Add(key, hole);
  return key;
}

}  // namespace

std::shared_ptr<engine::Mesh> CachedMeshDrawer::DoBake() const {
  auto& meshes = engine::Static<std::map<Key, std::weak_ptr<engine::Mesh>>>();
  std::erase_if(meshes, [](const auto& entry) { return entry.second.expired(); });
  std::weak_ptr<engine::Mesh>& shared = meshes[KeyOf(*this)];
  auto mesh = shared.lock();
  if (!mesh) shared = mesh = SimpleMeshDrawer::DoBake();
  return mesh;
}

}  // namespace ElbrinExtra::Shadows
