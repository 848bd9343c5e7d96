#include "factory/machines/works/MachineWorker.h"

#include <algorithm>

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/machines/works/Dust.h"
#include "motion/components/BySpeedMovement.h"
#include "motion/components/WorkerAvatar.h"
#include "motion/components/WorkerAvatarTransform.h"
#include "utility/presentation/AnimationEvent.h"

using engine::AnimationName;

DESCRIBE(MachineWorker) {
  type.Field<&MachineWorker::runningDust>("runningDust");
  type.Field<&MachineWorker::templateSelector>("templateSelector");
  type.Field<&MachineWorker::animationEvent>("animationEvent");
  type.Field<&MachineWorker::OnTaskStartEvent>("OnTaskStartEvent");
  type.Field<&MachineWorker::OnTaskEndEvent>("OnTaskEndEvent");
}

void MachineWorker::Init() { StopDust(runningDust); }

WorkerAvatar* MachineWorker::Avatar() {
  if (avatar_) return avatar_.Get();
  avatar_ = Owner().GetInChildren<WorkerAvatar>();
  if (const auto* figure = AssetSelector::UseValue<WorkerAvatar>(templateSelector, nullptr)) {
    avatar_ = engine::Instantiate(*figure, &Owner());
  }
  if (!avatar_) return nullptr;
  if (auto* signals = avatar_->Owner().GetInChildren<AnimationEvent>()) {
    signals->OnSignal.Set<&MachineWorker::OnAnimationEvent>(this);
  }
  animationHelper_.Init(avatar_->Animator(), this);
  return avatar_.Get();
}

engine::Ref<WorkerAvatarTransform> MachineWorker::FigurePlace(std::int32_t index) {
  if (!Avatar()) return nullptr;
  const auto places = Avatar()->Owner().GetAllInChildren<WorkerAvatarTransform>();
  const auto place = std::ranges::find(places, index, &WorkerAvatarTransform::Index);
  return place == places.end() ? nullptr : *place;
}

Tavomir::AnimationHelper& MachineWorker::AnimationHelper() {
  Avatar();
  return animationHelper_;
}

/// The figure has to be there, or it would not keep up. Its steps are as long as its way.
void MachineWorker::UpdateSpeed(float speed) {
  WorkerAvatar* figure = Avatar();
  SpeedModifier::UpdateSpeed(speed);
  if (figure && speed > 0) figure->SetAnimationWalkSpeed(Movement().MovingSpeed() / speed);
}

void MachineWorker::OnFrame() {
  if (task_) task_->Update(engine::Time().delta);
  if (Avatar()) animationHelper_.Update();
}

void MachineWorker::KeepUp() {
  if (!targetTransform_) return;
  const glm::vec3 place = targetTransform_->Position();
  Owner().SetPose({place.x, Owner().Position().y, place.z}, targetTransform_->Rotation());
}

// ---- ways

MachineWorker::Action MachineWorker::ThenRest(Action action) {
  return [this, action = std::move(action)] {
    Rest();
    if (action) action();
  };
}

void MachineWorker::MoveToTargetThenRotate(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget,
                                           bool snapToRelativeAxis, bool walk) {
  if (walk) TriggerWalkAnimation();
  const Action arrive = ThenRest(std::move(OnMovedToTarget));
  if (snapToRelativeAxis) {
    Movement().MoveSnapToRelativeAxisOrMoveTo(position, rotation, arrive);
  } else {
    Movement().MoveToTargetThenRotate(position, rotation, arrive);
  }
}

void MachineWorker::RotateAndMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget,
                                          bool walk) {
  if (walk) TriggerWalkAnimation();
  Movement().RotateAndMoveToTarget(position, rotation, ThenRest(std::move(OnMovedToTarget)),
                                   /*delayRotation=*/false, /*useMovingTime=*/true);
}

void MachineWorker::FollowWay(std::vector<glm::vec3> way, glm::vec3 rotation, Action OnArrived, bool walk) {
  const glm::vec3 next = way.front();
  if (way.size() == 1) {
    return MoveToTargetThenRotate(next, rotation, std::move(OnArrived), /*snapToRelativeAxis=*/false, walk);
  }
  way.erase(way.begin());
  if (walk) TriggerWalkAnimation();
  const auto goOn = [=, this] { FollowWay(way, rotation, OnArrived, walk); };
  Movement().MoveToTarget(next, goOn, /*faceDirection=*/true);
}

void MachineWorker::FollowTransform(engine::SceneObject& end) {
  targetTransform_ = &end;
  TriggerWalkAnimation();
}

void MachineWorker::StopFollowing() {
  KeepUp();  // to where the point is now
  targetTransform_ = nullptr;
  TriggerIdleAnimation();
}

// ---- poses

void MachineWorker::HandUp() { AnimationHelper().SetAnimation("male_bring_wood_pose"); }
void MachineWorker::TriggerBringAnimation() { AnimationHelper().SetAnimation("bring"); }
void MachineWorker::TriggerIdleAnimation() { AnimationHelper().SetAnimation("male_idle"); }
void MachineWorker::TriggerWalkAnimation() { AnimationHelper().SetAnimation("male_walk"); }

void MachineWorker::TriggerPushingAnimation(bool right) {
  AnimationHelper().SetAnimation(right ? "male_push_R" : "male_push_L");
  OnAnimation(AnimationName("male_walk").Hash());  // there is dust until he leans on it
}
void MachineWorker::TriggerPushingIdleAnimation() {
  TriggerIdleAnimation();
  OnAnimation(AnimationName("male_idle").Hash());
}

void MachineWorker::OnAnimation(int animationClip) {
  const AnimationName clip = animationClip;
  clip == "male_walk" || clip == "bring" ? StartDust(runningDust) : StopDust(runningDust);
}
