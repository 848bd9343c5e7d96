#pragma once
#include "engine/scene/SceneObject.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// Makes its object go where another one is.
class TransformFollower : public engine::Component, public IUpdatee {
  DESCRIBED(TransformFollower, engine::Component)

 public:
  engine::Ref<engine::Transform> target;
  float time = 0;  // above 0 it lags behind: so many seconds would take it to a target that stands still
  bool localSpace = false;
  bool position = true, rotation = false, scale = false;  // what it takes over; the scale is always local
  UpdateType updateType = UpdateType::Normal;

  engine::TweenPhase TweenUpdateType() const { return UpdateTypeExt::GetTweenUpdateType(updateType); }

  /// From now on it is where `t` is, whatever the rotation and scale there.
  void ImmediatePosition(engine::Ref<engine::Transform> t);
  void Set(bool pos, bool rot, bool sca);

  void DoFollow();
  void DoFollowImmediate();
  /// Goes to where the target is now, in `t` seconds.
  void DoFollowTimed(float t);

  void OnEnable() override;
  void OnDisable() override;
  void DoUpdate(float dt, UpdateType updateType, bool realtime) override;

 private:
  void Approach(float part);
};

}  // namespace ElbrinExtra
