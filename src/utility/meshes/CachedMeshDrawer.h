#pragma once
#include "utility/meshes/SimpleMeshDrawer.h"

namespace ElbrinExtra::Shadows {

/// Shares its mesh with all others that draw the same. It ends with the last of them.
class CachedMeshDrawer : public SimpleMeshDrawer {
  DESCRIBED(CachedMeshDrawer, SimpleMeshDrawer)

 protected:
  std::shared_ptr<engine::Mesh> DoBake() const override;
};

}  // namespace ElbrinExtra::Shadows
