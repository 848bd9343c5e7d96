#include "screens/widgets/ActivenessFollower.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(ActivenessFollower) {
  type.Field<&ActivenessFollower::targets>("targets");
  type.Field<&ActivenessFollower::targetsCombine>("targetsCombine");
  type.Field<&ActivenessFollower::toggleSelf>("toggleSelf");
  type.Field<&ActivenessFollower::eventOnDisabled>("eventOnDisabled");
  type.Field<&ActivenessFollower::onTargetActiveChanged>("onTargetActiveChanged");
  type.Method<&ActivenessFollower::Follow>("Follow");
}

bool ActivenessFollower::ShouldActive() const {
  std::vector<bool> active;
  for (const auto& target : targets) {
    if (target) active.push_back(target->IsActive());
  }
  return ElbrinExtra::LogicOperatorTypeUtils::Combine(targetsCombine, active);
}

void ActivenessFollower::Follow() {
  const bool active = ShouldActive();
  isFollowing_ = true;
  if (toggleSelf) Owner().SetActive(active);
  isFollowing_ = false;
  if (eventOnDisabled || IsActiveAndEnabled()) onTargetActiveChanged(active);
}

void ActivenessFollower::OnEnable() {
  Watch();
  if (!isFollowing_) Follow();
}

void ActivenessFollower::Watch() {
  for (const auto& target : targets) {
    if (target) target->ActiveChanged.Set<&ActivenessFollower::OnActiveChanged>(this);
  }
}
