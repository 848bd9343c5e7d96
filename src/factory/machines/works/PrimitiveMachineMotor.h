#pragma once
#include <glm/vec3.hpp>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A shaft that turns on and on, such as a gear, a roller or a blade.
class PrimitiveMachineMotor : public engine::Component {
  DESCRIBED(PrimitiveMachineMotor, engine::Component)

 public:
  glm::vec3 RotationAxis{0, 1, 0};
  float rotationSpeed = 1;  // degrees in a second
  float SpeedScale = 1;
  bool Rotating = false;
  engine::Event<float> OnRotating;  // how far it has turned in this frame, in radians

  float RotationSpeed() const { return rotationSpeed; }
  void Rotate() { Rotating = true; }
  void Pause() { Rotating = false; }
  /// The step of one frame.
  void Run();

  void OnFrame() override { Run(); }
};
