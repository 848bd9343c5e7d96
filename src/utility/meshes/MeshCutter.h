#pragma once
#include <glm/vec3.hpp>

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

namespace Tavomir {

/// Cuts what an object shows in two, and closes both pieces where the cut went through.
class MeshCutter {
 public:
  /// Null for a piece of which nothing is there.
  struct Pieces {
    engine::SceneObject* left = nullptr;   // the object itself
    engine::SceneObject* right = nullptr;  // a new one beside it
  };

  /// Along the plane through a point of the world. `normalDirection` points from the left piece to the right
  /// one, which is dropped unless asked for. The object has a MeshRenderer, whose mesh others may share:
  /// theirs stays whole. When nothing is left of it, it ends with this frame. Without a `capMaterial` the cut
  /// faces look like the last part of the mesh.
  static Pieces Cut(engine::SceneObject& victim, glm::vec3 anchorPoint, glm::vec3 normalDirection,
                    bool keepRightSide, const engine::Ref<engine::Material>& capMaterial = {});
};

}  // namespace Tavomir
