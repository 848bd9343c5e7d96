#include "factory/machines/works/PeelingTask.h"

#include "engine/base/Vectors.h"
#include "factory/machines/works/Dust.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/PeelingWorker.h"
#include "motion/components/WorkerAvatar.h"

using namespace engine;

namespace MachineNamespace {

void PeelingTask::Init(Worker& taskOwner, TaskEventListener* eventListener) {
  taskOwner_ = &dynamic_cast<PeelingWorker&>(taskOwner);
  eventListener_ = eventListener;
}

void PeelingTask::Start(float /*initialProgress*/) {
  taskOwner_->MoveToTargetThenRotate(
      startPoint + perpendicularOffset, ToEuler(LookRotation(-perpendicularOffset)), [this] { Begin(); },
      /*snapToRelativeAxis=*/true, /*walk=*/true);
}

void PeelingTask::Begin() {
  peeling_ = true;
  time_ = 0;
  StartDust(peelingDust);
  if (WorkerAvatar* avatar = taskOwner_->Avatar()) avatar->ToggleAllTools(true);
  taskOwner_->TriggerShaveAnimation();
  taskOwner_->OnTaskStartEvent();
}

void PeelingTask::Update(float deltaTime) {
  if (!peeling_) return;
  if (time_ < peelingTime) {
    const float progress = time_ / peelingTime;
    Move(progress);
    time_ += deltaTime;
    if (eventListener_) eventListener_->OnTaskProgress(*taskOwner_, progress);
    return;
  }
  StopPeeling();
  Move(1);
  if (eventListener_) {
    eventListener_->OnTaskProgress(*taskOwner_, 1);
    eventListener_->OnTaskDone(*taskOwner_);
    if (OnTaskDone) OnTaskDone();
  }
  taskOwner_->OnTaskEndEvent();
}

/// The dust lags behind at first, and catches up.
void PeelingTask::Move(float progress) {
  SceneObject& worker = taskOwner_->Owner();
  const glm::vec3 place = glm::mix(startPoint, endPoint, progress) + perpendicularOffset;
  worker.SetPosition({place.x, worker.Position().y, place.z});
  if (!peelingDust) return;
  const glm::vec3 onLog = kUp * LogMeasure(0.75f) + perpendicularOffset * 0.2f;
  peelingDust->Owner().SetPosition(glm::mix(startPoint, endPoint, progress * progress) + onLog);
}

void PeelingTask::StopPeeling() {
  peeling_ = false;
  StopDust(peelingDust);
  if (WorkerAvatar* avatar = taskOwner_->Avatar()) avatar->ToggleAllTools(false);
}

void PeelingTask::CleanUp() {
  if (!peeling_) return;
  StopPeeling();
  taskOwner_->OnTaskEndEvent();
}

}  // namespace MachineNamespace
