#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Looks as the camera did when it was enabled.
class WorldCamBillboard : public engine::Component {
  DESCRIBED(WorldCamBillboard, engine::Component)

 public:
  /// While the camera sees fewer metres along the shorter side of the screen, it becomes smaller, so that it
  /// never fills the screen.
  float leastView = 0;
  /// Above this part of the screen it is gone: the header stands there.
  float highest = 1;
  bool isOnVehicle = false;  // what it stands on turns, so it looks anew in each frame

  void Rotate();
  void OnWake() override { scale_ = Owner().LocalScale(); }
  void OnEnable() override { Rotate(); }
  void OnLate() override { isOnVehicle ? Rotate() : FitView(); }

 private:
  void FitView();

  glm::vec3 scale_{1};
};
