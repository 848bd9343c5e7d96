#pragma once
#include "engine/reflect/Value.h"
#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

namespace ElbrinExtra {

/// Passes a call on, with or without a value.
class SimpleTrigger : public engine::Component {
  DESCRIBED(SimpleTrigger, engine::Component)

 public:
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    engine::WiredEvent<> onTrigger;
    ObjectEvent onObject;
    BoolEvent onBool;
    IntEvent onInt;
    LongEvent onLong;
    StringEvent onString;
    FloatEvent onFloat;
    DoubleEvent onDouble;
    ColorEvent onColor;
    Vector2Event onVector2;
    Vector3Event onVector3;
  };

  bool triggerDefaultOnAnyValue = false;  // onTrigger is raised after each of the others
  ConfigEvents events;

  ConfigEvents& Events() { return events; }
  void Trigger() { events.onTrigger(); }
  /// By the kind of the value; without one, or with another kind, as Trigger.
  void Trigger_Auto(const engine::Value& o);
  void Trigger_Object(engine::Ref<engine::Object> o) { Tell(events.onObject, o); }
  void Trigger_Int(std::int32_t i) { Tell(events.onInt, i); }
  void Trigger_Long(std::int64_t l) { Tell(events.onLong, l); }
  void Trigger_Float(float f) { Tell(events.onFloat, f); }
  void Trigger_Double(double d) { Tell(events.onDouble, d); }
  void Trigger_String(const std::string& s) { Tell(events.onString, s); }
  void Trigger_Bool(bool b) { Tell(events.onBool, b); }
  void Trigger_Color(engine::Color c) { Tell(events.onColor, c); }
  void Trigger_Vector2(glm::vec2 v) { Tell(events.onVector2, v); }
  void Trigger_Vector3(glm::vec3 v) { Tell(events.onVector3, v); }

 private:
  template <class T> void Tell(engine::WiredEvent<T>& event, const T& value) {
    event(value);
    if (triggerDefaultOnAnyValue) events.onTrigger();
  }
  template <class T> bool TellIf(engine::WiredEvent<T>& event, const engine::Value& value) {
    const T* same = value.As<T>();
    if (same) Tell(event, T(*same));
    return same;
  }
};

}  // namespace ElbrinExtra
