#pragma once
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// A slide: it moves along a straight way below its parent.
class PrimitiveMachinePart : public engine::Component {
  DESCRIBED(PrimitiveMachinePart, engine::Component)

 public:
  using Action = std::function<void()>;

  glm::vec3 startPoint{0}, endPoint{0};  // local positions
  bool shouldLerpRotation = false;       // it turns into its way as it goes
  engine::WiredEvent<> StartLerpingEvent, StopLerpingEvent;
  engine::Event<> OnLerpValueChanged;

  /// Measures it. Its owner calls this once, before it moves.
  void Setup();
  glm::vec3 StartPoint() const { return startPoint; }
  glm::vec3 EndPoint() const { return endPoint; }
  glm::vec3 WorldStartPoint() const { return worldStartPoint_; }
  float Diff() const { return diff_; }  // how long the way is

  /// Where it is: 0 at the start, 1 at the end.
  float LerpValue() const { return lerpValue_; }
  void SetLerpValue(float value);
  void UpdatePosition();
  bool IsAtZero() const { return lerpValue_ == 0; }
  bool IsAtOne() const { return lerpValue_ == 1; }
  float Length() const { return glm::distance(startPoint, endPoint); }
  float TravelledDistance() const { return lerpValue_ * Length(); }

  /// In so many seconds for the whole way, and in less from somewhere on it. It takes the place of the move
  /// before, whose action then never comes.
  void LerpToOne(float duration, Action action = {});
  void LerpToZero(float duration, Action action = {});
  bool LerpingToOne() const { return lerpingToOne_; }
  bool LerpingToZero() const { return lerpingToZero_; }

 private:
  void LerpTo(float end, float duration, bool& isLerping, Action action);

  float lerpValue_ = 0, diff_ = 0;
  glm::vec3 worldStartPoint_{0};
  glm::quat startRotation_{1, 0, 0, 0};
  engine::RoutineHandle lerping_;
  bool lerpingToOne_ = false, lerpingToZero_ = false;
};
