#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// Makes a vehicle drag its back wheel (or trailer) behind it, and turns the vehicle to look from there to
/// its front.
class VehicleTurning final : public engine::Component, public IUpdatee {
  DESCRIBED(VehicleTurning, engine::Component)

 public:
  engine::Ref<engine::Transform> customTurnRoot;     // what turns; by default the vehicle itself
  engine::Ref<engine::Transform> backWheel;          // without it the component switches itself off
  engine::Ref<engine::Transform> customWheelParent;  // by default the vehicle's
  float mixWithCurrent = 3;  // how quickly, per second, the wheel comes straight behind

  engine::Transform& TurnRoot() const { return customTurnRoot ? *customTurnRoot : Owner(); }
  engine::Transform* BackWheel() const { return backWheel.Get(); }
  engine::Transform* BackWheelParent() const;
  /// It has taken the wheel out of the vehicle, so that it does not move along.
  bool ShouldDestroyBackWheel() const { return shouldDestroyBackWheel_; }
  void SetShouldDestroyBackWheel(bool should) { shouldDestroyBackWheel_ = should; }
  /// How far behind the wheel is.
  float Distance() const { return distance_; }
  void SetDistance(float distance) { distance_ = distance; }

  /// Straight behind: for a vehicle that was put somewhere else.
  void ResetWheel();

  void DoUpdate(float dt, UpdateType updateType, bool realtime) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  bool shouldDestroyBackWheel_ = false;
  float distance_ = 0;
};

}  // namespace ElbrinExtra
