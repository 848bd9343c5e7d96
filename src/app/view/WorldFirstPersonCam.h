#pragma once
#include "app/life/WorldSub.h"

namespace engine {
class Camera;
}

/// The camera of a walk through a world.
class WorldFirstPersonCam : public WorldSub {
 public:
  engine::Ref<engine::Camera> cam;
};
