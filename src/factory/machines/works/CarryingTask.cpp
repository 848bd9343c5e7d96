#include "factory/machines/works/CarryingTask.h"

#include "factory/machines/works/MachineWorker.h"
#include "motion/components/BySpeedMovement.h"

void CarryingTask::Init(MachineNamespace::Worker& taskOwner,
                        MachineNamespace::TaskEventListener* eventListener) {
  taskOwner_ = &taskOwner;
  eventListener_ = eventListener;
}

void CarryingTask::Start(float /*initialProgress*/) {
  worker_->Movement().MoveToTargetThenRotate(endLocation_.Position(), endLocation_.EulerAngles(), [this] {
    if (eventListener_) eventListener_->OnTaskDone(*taskOwner_);
  });
}
