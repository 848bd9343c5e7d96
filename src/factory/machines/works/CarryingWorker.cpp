#include "factory/machines/works/CarryingWorker.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/TransformUtilities.h"

DESCRIBE(CarryingWorker) { type.Field<&CarryingWorker::container>("container"); }

void CarryingWorker::ToggleBringPose(bool trigger) { trigger ? HandUp() : TriggerIdleAnimation(); }

void CarryingWorker::Pickup(engine::SceneObject& t) {
  ToggleBringPose(true);
  Tavomir::Utilities::AttachToParent(t, container ? container.Get() : &Owner());
}
