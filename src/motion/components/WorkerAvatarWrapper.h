#pragma once
#include "motion/components/WorkerAvatar.h"

/// Holds a figure that can be exchanged for another, which goes on with what the old one did. Without a
/// figure, nothing that it is told has an effect.
class WorkerAvatarWrapper : public engine::Component {
  DESCRIBED(WorkerAvatarWrapper, engine::Component)

 public:
  using ToolType = WorkerTool::ToolType;
  using Hand = WorkerTool::Hand;

  WorkerAvatar* Avatar() const;  // on its object or below
  void SwapAvatar(const WorkerAvatar& original);

  std::string LastAnimStateCalled() const;
  std::string AnimState() const;
  engine::Animator* Animator() const;

  void AnimateToState(const std::string& stateName, float duration = 0.25f, int layer = 0);
  void AnimateLayerWeight(int layer, float weight, float duration);
  void SetAnimationWalkSpeed(float speed);
  void ToggleAllTools(bool on);
  void ToggleTools(ToolType type, bool on);
  void ShowTools(ToolType type, Hand onHands);

 private:
  mutable engine::Ref<WorkerAvatar> avatar_;
};
