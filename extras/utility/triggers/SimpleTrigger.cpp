#include "utility/triggers/SimpleTrigger.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(SimpleTrigger::ConfigEvents) {
  type.Field<&ConfigEvents::onTrigger>("onTrigger");
  type.Field<&ConfigEvents::onObject>("onObject");
  type.Field<&ConfigEvents::onBool>("onBool");
  type.Field<&ConfigEvents::onInt>("onInt");
  type.Field<&ConfigEvents::onLong>("onLong");
  type.Field<&ConfigEvents::onString>("onString");
  type.Field<&ConfigEvents::onFloat>("onFloat");
  type.Field<&ConfigEvents::onDouble>("onDouble");
  type.Field<&ConfigEvents::onColor>("onColor");
  type.Field<&ConfigEvents::onVector2>("onVector2");
  type.Field<&ConfigEvents::onVector3>("onVector3");
}

DESCRIBE(SimpleTrigger) {
  type.Field<&SimpleTrigger::triggerDefaultOnAnyValue>("triggerDefaultOnAnyValue");
  type.Field<&SimpleTrigger::events>("events");
  type.Method<&SimpleTrigger::Trigger>("Trigger");
  type.Method<&SimpleTrigger::Trigger>("Trigger_");  // wired calls may drop what an event gives
  type.Method<&SimpleTrigger::Trigger_Auto>("Trigger_Auto");
  type.Method<&SimpleTrigger::Trigger_Object>("Trigger_Object");
  type.Method<&SimpleTrigger::Trigger_Int>("Trigger_Int");
  type.Method<&SimpleTrigger::Trigger_Long>("Trigger_Long");
  type.Method<&SimpleTrigger::Trigger_Float>("Trigger_Float");
  type.Method<&SimpleTrigger::Trigger_Double>("Trigger_Double");
  type.Method<&SimpleTrigger::Trigger_String>("Trigger_String");
  type.Method<&SimpleTrigger::Trigger_Bool>("Trigger_Bool");
  type.Method<&SimpleTrigger::Trigger_Color>("Trigger_Color");
  type.Method<&SimpleTrigger::Trigger_Vector2>("Trigger_Vector2");
  type.Method<&SimpleTrigger::Trigger_Vector3>("Trigger_Vector3");
}

void SimpleTrigger::Trigger_Auto(const engine::Value& o) {
  if (engine::Object* object = o.AsObject()) return Trigger_Object(object);
  if (o.IsNothing()) return Trigger();
  const bool isTold = TellIf(events.onInt, o) || TellIf(events.onLong, o) || TellIf(events.onFloat, o) ||
                      TellIf(events.onDouble, o) || TellIf(events.onString, o) || TellIf(events.onBool, o) ||
                      TellIf(events.onColor, o) || TellIf(events.onVector3, o) || TellIf(events.onVector2, o);
  if (!isTold) Trigger();
}

}  // namespace ElbrinExtra
