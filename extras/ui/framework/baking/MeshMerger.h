#pragma once
#include <vector>

#include "engine/render/MeshRenderer.h"

namespace Corvane {

/// Makes one mesh with one material of all that its object shows, so that it is drawn at once.
class MeshMerger : public engine::Component {
  DESCRIBED(MeshMerger, engine::Component)

 public:
  bool includeInactive = false;
  std::vector<engine::Ref<engine::MeshRenderer>> excludes;
  engine::Ref<engine::Mesh> combinedMesh;  // the last one; it ends with the object that shows it

  /// What would be merged now.
  std::vector<engine::MeshRenderer*> Targets() const { return Parts(true); }
  void All();
  /// Leaves out those with the material that the fewest have, unless all have the same.
  void AutoExclude();
  /// The parts are no longer shown themselves.
  void Merge();
  /// Lets go of the meshes of parts that were merged before.
  void NullifyOldMeshes();

 private:
  /// What may be a part. A mesh that was merged already carries a Tag.
  std::vector<engine::MeshRenderer*> Parts(bool shown) const;
};

}  // namespace Corvane
