#pragma once
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::Math3DUtils {

/// From the child's space, or that of its parent without `includeChild`, into the space of an object above
/// it. For any other `parent` it leads from the child's space through the world.
glm::mat4 ChildToParentMatrix(const engine::Transform& child, const engine::Transform& parent,
                              bool includeChild);

}  // namespace ElbrinExtra::Math3DUtils
