/*
 * Hands a mesh to the drawing code as one part for each sub-mesh, all at the place of the owner,
 * and can swap a shared mesh for a private copy.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(MeshRenderer) {
  type.Property<&MeshRenderer::SharedMesh, &MeshRenderer::SetSharedMesh>("mesh").Stored();
}

Mesh& MeshRenderer::OwnMesh() {
  Mesh* now = SharedMesh();
  // If another mesh was set since, the old private copy no longer counts and a new one is made
  // from the mesh shown now.
  if (now && now == ownMesh_.get()) return *now;
  ownMesh_ = Make<Mesh>();
  if (now) {
    ownMesh_->SetName(now->Name());
    ownMesh_->Change() = now->Data();
  }
  SetSharedMesh(ownMesh_);
  return *ownMesh_;
}

Bounds MeshRenderer::LocalBounds() const {
  const Mesh* mesh = SharedMesh();
  return mesh ? mesh->GetBounds() : Bounds();
}

Bounds MeshRenderer::WorldBounds() const { return LocalBounds().At(Owner().LocalToWorld()); }

void MeshRenderer::Collect(std::vector<Part>& parts) const {
  const Mesh* mesh = SharedMesh();
  if (!mesh) return;
  Part part;
  part.mesh = mesh;
  part.place = Owner().LocalToWorld();
  // A mesh without sub-meshes may get some.
  for (int i = 0; i < std::max(mesh->SubMeshCount(), 1); ++i) {
    // The slot has the same number as the sub-mesh, and a mesh with none still gives part 0.
    part.subMesh = part.slot = i;
    parts.push_back(part);
  }
}

}  // namespace engine
