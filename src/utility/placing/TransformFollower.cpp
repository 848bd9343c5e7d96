#include "utility/placing/TransformFollower.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/runtime/Updater.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(TransformFollower) {
  type.Field<&TransformFollower::target>("target");
  type.Field<&TransformFollower::time>("time");
  type.Field<&TransformFollower::localSpace>("localSpace");
  type.Field<&TransformFollower::position>("position");
  type.Field<&TransformFollower::rotation>("rotation");
  type.Field<&TransformFollower::scale>("scale");
  type.Field<&TransformFollower::updateType>("updateType");
  type.Method<&TransformFollower::ImmediatePosition>("ImmediatePosition");
  type.Method<&TransformFollower::Set>("Set");
  type.Method<&TransformFollower::DoFollow>("DoFollow");
  type.Method<&TransformFollower::DoFollowImmediate>("DoFollowImmediate");
  type.Method<&TransformFollower::DoFollowTimed>("DoFollowTimed");
}

void TransformFollower::ImmediatePosition(Ref<Transform> t) {
  target = t;
  time = 0;
  Set(true, false, false);
}

void TransformFollower::Set(bool pos, bool rot, bool sca) {
  position = pos;
  rotation = rot;
  scale = sca;
}

void TransformFollower::DoFollow() {
  if (time > 0) {
    DoFollowTimed(time);
  } else {
    DoFollowImmediate();
  }
}

void TransformFollower::DoFollowImmediate() {
  Tweens::Stop(this);
  Approach(1);
}

void TransformFollower::DoFollowTimed(float t) {
  Tweens::Stop(this);
  if (!target) return;
  const auto begin = [this](Tween tween) { tween.SetId(this).SetPhase(TweenUpdateType()); };
  Transform& own = Owner();
  if (localSpace) {
    if (position) begin(MoveLocalTo(own, target->LocalPosition(), t));
    if (rotation) begin(RotateLocalTo(own, target->LocalRotation(), t));
  } else {
    if (position) begin(MoveTo(own, target->Position(), t));
    if (rotation) begin(RotateTo(own, target->Rotation(), t));
  }
  if (scale) begin(ScaleTo(own, target->LocalScale(), t));
}

/// Goes this part of the way to the target.
void TransformFollower::Approach(float part) {
  if (!target) return;
  const auto mix = [part](const auto& from, const auto& to) {
    if constexpr (std::is_same_v<decltype(from), const glm::quat&>) {
      return part < 1 ? glm::slerp(from, to, part) : to;
    } else {
      return part < 1 ? glm::mix(from, to, part) : to;
    }
  };
  Transform& own = Owner();
  if (localSpace) {
    if (position) own.SetLocalPosition(mix(own.LocalPosition(), target->LocalPosition()));
    if (rotation) own.SetLocalRotation(mix(own.LocalRotation(), target->LocalRotation()));
  } else {
    if (position) own.SetPosition(mix(own.Position(), target->Position()));
    if (rotation) own.SetRotation(mix(own.Rotation(), target->Rotation()));
  }
  if (scale) own.SetLocalScale(mix(own.LocalScale(), target->LocalScale()));
}

void TransformFollower::OnEnable() { Updater::Register(this, updateType); }
void TransformFollower::OnDisable() { Updater::UnregisterAll(this); }

void TransformFollower::DoUpdate(float dt, UpdateType, bool) {
  // A tween from here that is replaced in each pass would never begin to move: this is its first step.
  Tweens::Stop(this);
  Approach(time > 0 ? EaseAt(Ease::OutQuad, Clamp01(dt / time)) : 1);
}

}  // namespace ElbrinExtra
