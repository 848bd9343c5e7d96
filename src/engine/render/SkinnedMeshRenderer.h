#pragma once
#include "engine/render/MeshRenderer.h"

namespace engine {

/// Shows a mesh that bones bend.
class SkinnedMeshRenderer final : public MeshRenderer {
  DESCRIBED(SkinnedMeshRenderer, engine::MeshRenderer)
 public:
  std::vector<Ref<SceneObject>> bones;  // as the mesh counts them

  /// Writes the mesh as the bones bend it now, in the space of this object.
  void BakeTo(Mesh& posed) const;
  Bounds LocalBounds() const override;

 protected:
  bool JoinsPictures() const override { return true; }
  void Prepare() override;
  void Collect(std::vector<Part>& parts) const override;

 private:
  std::vector<glm::mat4> Pose() const;
  /// The bent mesh, up to date; null without one.
  const Mesh* Posed() const;

  mutable std::shared_ptr<Mesh> posed_;
  mutable std::vector<glm::mat4> pose_;  // that of `posed_`
  mutable Life mesh_;                    // that it was bent from
  mutable std::uint32_t revision_ = 0;
};

}  // namespace engine
