#pragma once
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

// More about the room that scene objects take up than ObjectBounds.h has.

namespace ElbrinExtra::ObjectUtils {

/// The box around the corners of all meshes, in the space of the object.
engine::Bounds GetAccurateLocalMeshBounds(const engine::SceneObject& object, bool includeInactive);

/// Lays the objects out in rows, in x and y, with their middle at the parent. A row is at least `minRowX`
/// long.
void DistributeObjects(const std::vector<engine::SceneObject*>& objects, engine::Transform& parent,
                       glm::vec2 spacing, float minRowX);

}  // namespace ElbrinExtra::ObjectUtils

namespace Tavomir::Utilities {

/// The box around this renderer and all below it.
engine::Bounds GetCombinedBounds(const engine::Renderer& renderer, bool inactive);

}  // namespace Tavomir::Utilities
