#include "factory/machines/works/SandingWorker.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/works/PrimitiveMachinePart.h"

DESCRIBE(SandingWorker) {}

void SandingWorker::Init() {
  CarryingWorker::Init();
  slider_ = Owner().Get<PrimitiveMachinePart>();
  slider_->Setup();
}

void SandingWorker::TriggerSandAnimation() {
  AnimationHelper().SetCrossFadeTime(0.3f / SpeedScale());
  AnimationHelper().SetAnimation("male_danh_bong");
}
