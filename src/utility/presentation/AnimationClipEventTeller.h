#pragma once
#include <string>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Animation clips call its methods, and it raises the events that are wired to them.
class AnimationClipEventTeller : public engine::Component {
  DESCRIBED(AnimationClipEventTeller, engine::Component)
 public:
  engine::WiredEvent<> onEvent;
  engine::WiredEvent<float> onFloatEvent;
  engine::WiredEvent<std::int32_t> onIntEvent;
  engine::WiredEvent<std::string> onStringEvent;
  engine::WiredEvent<engine::Object*> onObjectEvent;

  void OnEvent() { onEvent(); }
  void OnFloat(float f) { onFloatEvent(f); }
  void OnInt(std::int32_t i) { onIntEvent(i); }
  void OnString(const std::string& s) { onStringEvent(s); }
  void OnObject(engine::Object* o) { onObjectEvent(o); }
};

}  // namespace ElbrinExtra
