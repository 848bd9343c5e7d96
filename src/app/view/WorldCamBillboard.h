#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

/// Looks as the camera did when it was enabled.
class WorldCamBillboard : public engine::Component {
  DESCRIBED(WorldCamBillboard, engine::Component)

 public:
  /// The camera of the world that is shown, or the main one; null without any.
  static engine::Camera* Eye();
  void Rotate();
  void OnEnable() override { Rotate(); }
};
