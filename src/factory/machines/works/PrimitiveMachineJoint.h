#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A hinge, such as an arm or a tooth: it swings between two angles.
class PrimitiveMachineJoint : public engine::Component {
  DESCRIBED(PrimitiveMachineJoint, engine::Component)

 public:
  using Action = std::function<void()>;

  glm::vec3 RotationAxis{0, 1, 0};
  glm::vec2 FromTo{0, 90};                  // degrees at 0 and at 1
  engine::Event<float> OnLerpValueChanged;  // in each frame of a swing

  float Range() const { return FromTo.y - FromTo.x; }
  float LerpValue() const { return lerpValue_; }
  /// Places it, and tells nobody.
  void SetLerpValue(float value);
  void UpdateRotation();
  bool IsAtZero() const { return lerpValue_ == 0; }
  bool IsAtOne() const { return lerpValue_ == 1; }

  /// Always the whole way, from the other end. It takes the place of the swing before.
  void LerpToOne(float duration, Action action = {}) { Swing(0, 1, duration, std::move(action)); }
  void LerpToZero(float duration, Action action = {}) { Swing(1, 0, duration, std::move(action)); }

  void OnFrame() override;

 private:
  void Swing(float from, float to, float duration, Action action);

  float lerpValue_ = 0;
  bool isSwinging_ = false;
  float from_ = 0, to_ = 0, time_ = 0, lerpingTime_ = 0;
  Action currentAction_;
};
