#pragma once
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/core/LogicOperatorType.h"

/// Its object is active as long as others are.
class ActivenessFollower : public engine::Component {
  DESCRIBED(ActivenessFollower, engine::Component)

 public:
  std::vector<engine::Ref<engine::SceneObject>> targets;
  ElbrinExtra::LogicOperatorType targetsCombine = ElbrinExtra::LogicOperatorType::AND;
  bool toggleSelf = true;       // if not, it only tells
  bool eventOnDisabled = true;  // it tells also while it is off itself
  engine::WiredEvent<bool> onTargetActiveChanged;

  bool ShouldActive() const;
  void Follow();

  void OnWake() override { Watch(); }
  void OnEnable() override;

 private:
  void Watch();
  void OnActiveChanged(bool /*active*/) { Follow(); }

  bool isFollowing_ = false;  // it is about to tell
};
