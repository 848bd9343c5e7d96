#include "factory/machines/works/CarryingWorker.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/TransformUtilities.h"
#include "utility/runtime/VisibleMove.h"

DESCRIBE(CarryingWorker) { type.Field<&CarryingWorker::container>("container"); }

void CarryingWorker::ToggleBringPose(bool trigger) {
  isCarrying_ = trigger;
  trigger ? HandUp() : TriggerIdleAnimation();
}

/// With what he carries, if there is no room for it yet.
void CarryingWorker::Rest() {
  isCarrying_ ? AnimationHelper().SetAnimation("hold_load") : TriggerIdleAnimation();
}

void CarryingWorker::Pickup(engine::SceneObject& t) {
  ToggleBringPose(true);
  const Tavomir::Utilities::VisibleMove move(t);
  Tavomir::Utilities::AttachToParent(t, container ? container.Get() : &Owner());
}
