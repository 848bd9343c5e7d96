#pragma once
#include "engine/physics/Collider.h"
#include "engine/render/Mesh.h"

namespace engine {

/// As exact as its mesh. Rays meet the fronts of its triangles only.
class MeshCollider final : public Collider {
  DESCRIBED(MeshCollider, engine::Collider)
 public:
  Mesh* SharedMesh() const { return mesh_.Get(); }
  void SetSharedMesh(Ref<Mesh> mesh) { Change(mesh_, mesh); }
  Bounds WorldBounds() const override;

 protected:
  bool Hit(const Ray& ray, float most, RaycastHit& hit) const override;
  void Collect(const Bounds& around, std::vector<Solid>& solids) const override;

 private:
  Ref<Mesh> mesh_;
};

}  // namespace engine
