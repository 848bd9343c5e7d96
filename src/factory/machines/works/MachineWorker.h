#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "factory/machines/SpeedModifier.h"
#include "factory/machines/works/Task.h"
#include "motion/components/AnimationHelper.h"
#include "utility/runtime/TypedEvents.h"

class WorkerAvatar;
class WorkerAvatarTransform;
namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine

/// Somebody who works at a machine, as fast as it does.
class MachineWorker : public SpeedModifier, public Tavomir::AnimationHelper::AnimationChangedCallback {
  DESCRIBED(MachineWorker, SpeedModifier)

 public:
  using Action = std::function<void()>;

  engine::Ref<engine::ParticleSystem> runningDust;
  AssetSelector templateSelector;  // of a figure that is made for the worker; else one stands below
  IntEvent animationEvent;         // the signals of the figure's clips
  engine::WiredEvent<> OnTaskStartEvent, OnTaskEndEvent;
  bool Busy = false;
  std::int32_t id = -1;  // among those at the same machine
  std::int32_t GetID() const { return id; }

  /// Null for a worker without a figure.
  WorkerAvatar* Avatar();
  Tavomir::AnimationHelper& AnimationHelper();

  /// What is done in each frame. It stays with whoever made it.
  void SetTask(MachineNamespace::Task* task) { task_ = task; }
  MachineNamespace::Task* Task() const { return task_; }
  /// How far the work on a package is: it goes on from there.
  virtual void Process(float /*progress*/) {}
  virtual void ResetToDefault() {}

  /// Walks to a place and turns; with `snapToRelativeAxis` first sideways, then ahead. Whoever does not
  /// `walk` keeps the pose that he has, such as one with something in his arms.
  void MoveToTargetThenRotate(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget,
                              bool snapToRelativeAxis, bool walk);
  /// Turns on the way.
  void RotateAndMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget, bool walk);
  /// From place to place; he turns at the last one.
  void FollowWay(std::vector<glm::vec3> way, glm::vec3 rotation, Action OnArrived, bool walk);
  /// Stays beside a point that moves, such as the end of a log.
  void FollowTransform(engine::SceneObject& end);
  void StopFollowing();

  void HandUp();
  void HandDown() {}  // his next pose does it
  void TriggerBringAnimation();
  void TriggerIdleAnimation();
  void TriggerWalkAnimation();
  void TriggerPushingAnimation(bool right);
  void TriggerPushingIdleAnimation();

  void UpdateSpeed(float speed) override;
  void OnAnimation(int animationClip) override;
  void OnAnimationEvent(std::int32_t index) { animationEvent(index); }

  void OnWake() override { Init(); }
  void OnFrame() override;
  void OnLate() override { KeepUp(); }  // what is followed has moved by now

 protected:
  virtual void Init();
  /// The place on his figure with that number; null without one.
  engine::Ref<WorkerAvatarTransform> FigurePlace(std::int32_t index);
  /// He stands where he should go.
  virtual void Rest() { TriggerIdleAnimation(); }

 private:
  void KeepUp();
  Action ThenRest(Action action);

  engine::Ref<WorkerAvatar> avatar_;
  Tavomir::AnimationHelper animationHelper_;
  MachineNamespace::Task* task_ = nullptr;
  engine::Ref<engine::SceneObject> targetTransform_;
};
