#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

/// Lifts the ears of the player from the ground towards a camera, the more of the world it sees. So what is
/// near is heard from near, and from afar the yard only murmurs.
class EarsHeight : public engine::Component {
  DESCRIBED(EarsHeight, engine::Component)

 public:
  engine::Ref<engine::Camera> camera;
  float groundSize = 14;  // the half height of its view up to which they stay on the ground
  float rise = 1.2f;      // so far for each unit beyond

  void OnLate() override;
};
