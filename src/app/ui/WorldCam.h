#pragma once
#include "app/world/WorldSub.h"

namespace engine {
class Camera;
}

/// The camera that looks down on a world.
class WorldCam : public WorldSub {
 public:
  engine::Ref<engine::Camera> normalCam;
};
