#include "ui/framework/switches/ConditionTrigger.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(ConditionTrigger) {
  type.Field<&ConditionTrigger::ignoreWhenMeets>("ignoreWhenMeets");
  type.Field<&ConditionTrigger::condition>("condition");
  type.Field<&ConditionTrigger::trigger>("trigger");
  type.Method<&ConditionTrigger::CheckForMeets>("CheckForMeets");
  type.Method<&ConditionTrigger::TriggerChangedAll>("TriggerChangedAll");
}

void ConditionTrigger::Setup() {
  condition->Setup();
  if (condition->Valid()) {
    condition->Changed.Set<&ConditionTrigger::OnConditionChanged>(this);
  } else {
    Logger::Log<ConditionTrigger>(&Owner(), "Invalid condition. Not Listening");
  }
}

void ConditionTrigger::CheckForMeets() {
  const bool meets = condition->Meets();
  trigger(meets);
  TriggerChangedAll();
  if (meets && ignoreWhenMeets) condition->Changed.Remove<&ConditionTrigger::OnConditionChanged>(this);
}

void ConditionTrigger::OnConditionChanged(ICondition& /*changed*/) { CheckForMeets(); }

void ConditionTrigger::OnEnable() {
  Setup();
  CheckForMeets();
}

void ConditionTrigger::OnDisable() {
  condition->TearDown();
  condition->Changed.Remove<&ConditionTrigger::OnConditionChanged>(this);
}

}  // namespace Corvane
