#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Frustum.h"

namespace engine {

/// Where the sun looks from, to cast shadows on what a camera sees up to some distance. It moves in whole
/// pixels of the shadow map, so that shadows stand still while the camera glides. `range` becomes its depth.
View SunView(const View& camera, glm::vec3 direction, float distance, float& range);
/// Where things stand whose shadows the camera sees.
Frustum CastersSeenBy(const View& camera, glm::vec3 direction);

}  // namespace engine
