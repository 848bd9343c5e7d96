#pragma once
#include <string>
#include <vector>

#include "motion/components/WorkerTool.h"
#include "utility/runtime/ObjectExtensions.h"

class WorkerBodypart;
namespace engine {
class Animator;
class SkinnedMeshRenderer;
}  // namespace engine

/// A human figure: it plays what it is told, and holds tools.
class WorkerAvatar : public engine::Component {
  DESCRIBED(WorkerAvatar, engine::Component)

 public:
  using ToolType = WorkerTool::ToolType;
  using Hand = WorkerTool::Hand;

  float animWalkSpeed = 5;  // in units per second, as the animation walks

  // On its object or below, also those that are inactive.
  engine::Animator* Animator() const;
  engine::SkinnedMeshRenderer* SMR() const;  // null for a figure of parts that do not bend
  const std::vector<engine::Ref<WorkerBodypart>>& Bodyparts() const;
  const std::vector<engine::Ref<WorkerTool>>& Tools() const;

  /// Goes over to a state, unless it is on its way there.
  void AnimateToState(const std::string& stateName, float duration = 0.25f, int layer = 0);
  const std::string& LastAnimStateCalled() const { return lastAnimStateCalled_; }
  /// The same once it is there; "_unknown_" for any other state.
  std::string AnimState() const;
  void AnimateLayerWeight(int layer, float weight, float duration);
  /// The legs keep up with this speed.
  void SetAnimationWalkSpeed(float speed);

  void ToggleAllTools(bool on);
  void ToggleTools(ToolType type, bool on);
  /// These, in these hands, and no others.
  void ShowTools(ToolType type, Hand onHands) { ShowTools(std::vector{type}, onHands); }
  void ShowTools(const std::vector<ToolType>& types, Hand onHands);

  void OnWake() override { ToggleAllTools(false); }

 private:
  mutable engine::Ref<engine::Animator> animator_;
  mutable engine::Ref<engine::SkinnedMeshRenderer> smr_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<WorkerBodypart> bodyparts_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<WorkerTool> tools_;
  std::string lastAnimStateCalled_;
};
