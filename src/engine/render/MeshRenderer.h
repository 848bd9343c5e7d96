#pragma once
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Shows a mesh.
class MeshRenderer : public Renderer {
  DESCRIBED(MeshRenderer, engine::Renderer)
 public:
  Mesh* SharedMesh() const { return mesh_.Get(); }
  void SetSharedMesh(Ref<Mesh> mesh) { Change(mesh_, mesh); }
  /// A copy that this renderer alone shows, made when it is first asked for.
  Mesh& OwnMesh();

  /// The box around the mesh as it is shown, in the space of its object.
  virtual Bounds LocalBounds() const;
  Bounds WorldBounds() const override;

 protected:
  void Collect(std::vector<Part>& parts) const override;

 private:
  Ref<Mesh> mesh_;
  std::shared_ptr<Mesh> ownMesh_;
};

}  // namespace engine
