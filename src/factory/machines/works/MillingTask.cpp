#include "factory/machines/works/MillingTask.h"

#include "engine/base/Numbers.h"
#include "factory/machines/works/MillingWorker.h"
#include "motion/components/BySpeedMovement.h"
#include "utility/runtime/DelayedActions.h"

void MillingTask::Setup(MillingWorker& worker, const LocationData& startPoint, const LocationData& endPoint,
                        std::int32_t millingNum, std::function<void()> onReady) {
  worker_ = &worker;
  this->startPoint = startPoint;
  this->endPoint = endPoint;
  this->millingNum = millingNum;
  this->onReady = std::move(onReady);
}

void MillingTask::Init(MachineNamespace::Worker& /*taskOwner*/,
                       MachineNamespace::TaskEventListener* eventListener) {
  eventListener_ = eventListener;
}

void MillingTask::Start(float initialProgress) {
  constexpr float kRounding = 1e-3f;  // two thirds of three strokes are two
  count_ = 0;
  millingIndex_ = engine::ToInt(std::floor(static_cast<float>(millingNum) * initialProgress + kRounding));
  worker_->TriggerWalkAnimation();
  worker_->Movement().MoveSnapToRelativeAxisOrMoveTo(startPoint.Position(), startPoint.EulerAngles(), [this] {
    worker_->TriggerIdleAnimation();
    Rest([this] { onReady(); });
  });
}

void MillingTask::CleanUp() { wait_.Stop(); }

void MillingTask::Rest(std::function<void()> action) {
  wait_ = Extensions::Delay(*worker_, 0.26f / worker_->SpeedScale(), std::move(action));
}

void MillingTask::OnSignal() {
  worker_->TriggerSawAnimation();
  wait_ = Extensions::Delay(*worker_, 0.1412992f / worker_->SpeedScale(), [this] { Saw(); });
}

void MillingTask::Saw() {
  const glm::vec3 target = (count_ % 2 ? startPoint : endPoint).Position();
  if (eventListener_) eventListener_->OnTaskStart(*worker_);
  worker_->OnTaskStartEvent();
  const auto arrive = [this] {
    worker_->OnTaskEndEvent();
    worker_->HoldSaw();
    if (eventListener_) Rest([this] { PublishProgress(); });
  };
  worker_->Movement().MoveToTargetByTime(target, arrive, /*faceDirection=*/false, millingDuration);
  if (!eventListener_) PublishProgress();
}

void MillingTask::PublishProgress() {
  if (millingIndex_ < millingNum - 1) {
    ++millingIndex_;
    ++count_;
    if (eventListener_) {
      eventListener_->OnTaskProgress(*worker_,
                                     static_cast<float>(millingIndex_) / static_cast<float>(millingNum));
    }
  } else if (eventListener_) {
    eventListener_->OnTaskProgress(*worker_, 1);
    eventListener_->OnTaskDone(*worker_);
  }
}
