#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/tween/Tween.h"

/// The long saw between two people. It hangs on the hand of one of them, swings into view when the work
/// begins, and away when it is done; in between it is hidden. Times are divided by `speedScale`.
class Saw : public engine::Component {
  DESCRIBED(Saw, engine::Component)

 public:
  using Action = std::function<void()>;

  engine::Ref<engine::Transform> saw;       // the blade, with its mesh
  engine::Ref<engine::Transform> bladePos;  // a place on it
  float length = 0;                         // its nominal one
  float range = 0;                          // the blade goes so far up and down
  float handRoom = 1;                       // how much farther apart the hands are than the blade is long

  // The blade.
  engine::Transform& Transform() const { return *saw; }
  glm::vec3 Position() const { return saw->Position(); }
  glm::vec3 EulerAngles() const { return saw->LocalEuler(); }
  float Length() const { return length; }
  engine::Transform* BladePos() const { return bladePos.Get(); }
  void SetBladePos(engine::Transform* place) { bladePos = place; }

  /// It follows this hand while it is shown.
  void AttachToTransform(engine::Transform& hand);
  /// The blade lies in the middle between left and right, and between up and down.
  void SnapToOrigin();
  /// Reaches from hand to hand.
  void SetLength(float length);
  void Show(float speedScale, Action action = {}, bool dontRotate = false);
  void Hide(float speedScale, Action action = {});

  // How high the blade stands: by a progress from 0 (up) to 1 (down), or by an offset from where it rests.
  void SetProgress(float progress, bool tweened, float speedScale = 1);
  void SetVerticalOffset(float offset, bool tweened, float speedScale = 1);
  /// At once, whatever the speed.
  void SetRotation(glm::vec3 eulerAngles, const Action& action = {}, float speedScale = 1);

  void OnWake() override;
  void OnLate() override;

 private:
  engine::Tween Swing(engine::Transform& object, glm::vec3 eulerAngles, float speedScale);

  engine::Ref<engine::Transform> handPos_;
  bool attachedToHandPos_ = false;
  float originalPosY_ = 0;
};
