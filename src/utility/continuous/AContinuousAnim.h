#pragma once
#include "engine/base/Curve.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra::MonoAnim {

/// Moves something for as long as it is enabled, and then puts it back.
class AContinuousAnim : public engine::Component {
  DESCRIBED(AContinuousAnim, engine::Component)

 public:
  engine::Ref<engine::SceneObject> target;  // none: its own object
  bool realtime = false;
  bool fixedUpdate = false;  // it moves in the physics steps
  float speedScale = 1;
  engine::Curve easeCurve = engine::Curve::Line(0, 0, 1, 1);

  virtual void Begin() = 0;
  virtual void Revert() = 0;
  virtual void SetSpeed(float speed);
  /// Begins only if it was off, or else it would take where it has got to for its rest.
  void TurnOn() { SetEnabled(true); }
  void TurnOff(bool revert);

  void OnEnable() override;
  void OnDisable() override { Revert(); }
  void OnFrame() override;
  void OnPhysics() override;

 protected:
  virtual engine::TweenId TweenID() const { return this; }
  /// One frame, for those that play without a tween.
  virtual void DoAnim() {}
  engine::SceneObject& Trans() const { return target ? *target : Owner(); }
  float DeltaTime() const;
  float Ease(float t) const { return easeCurve.Evaluate(t); }
  /// Up to 1 within `length`, and back to 0, again and again; always 0 without a length.
  static float BackAndForth(float t, float length);
};

/// One that plays a single tween.
class ASingleTween : public AContinuousAnim {
  DESCRIBED(ASingleTween, AContinuousAnim)

 public:
  float time = 1, delay = 0;
  engine::WiredEvent<> onStart, onComplete;  // after the delay; at the end

 protected:
  engine::Tween Play(engine::Tween tween);
};

}  // namespace ElbrinExtra::MonoAnim
