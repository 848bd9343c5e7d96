#pragma once
#include "utility/meshes/SimpleMeshDrawer.h"

namespace ElbrinExtra::Shadows {

/// Shares its mesh with all others that draw the same. It ends with the last of them.
class CachedMeshDrawer : public SimpleMeshDrawer {
  DESCRIBED(CachedMeshDrawer, SimpleMeshDrawer)

 public:
  void Bake() override;
  void ClearBaked() override;
  std::shared_ptr<engine::Mesh> DoBake() const override;

  // ---- the meshes that they share
  /// That of somebody who drew what `obj` would draw now; null when there is none.
  static std::shared_ptr<engine::Mesh> TryGet(const CachedMeshDrawer& obj);
  static void Cache(const CachedMeshDrawer& obj, const std::shared_ptr<engine::Mesh>& mesh);
  static void Register(const CachedMeshDrawer& obj, const engine::Mesh& mesh);
  /// The last one takes the mesh with it, unless it would draw something else by now: then others may still
  /// have it.
  static void Release(const CachedMeshDrawer& obj, const engine::Mesh& mesh);
  /// What draws the same has the same.
  static std::int64_t GetDictKey(const CachedMeshDrawer& obj);
  static std::int64_t Hash(const std::vector<glm::vec3>& points);
  static std::int64_t AddHash(std::int64_t h0, std::int64_t h2);
};

}  // namespace ElbrinExtra::Shadows
