#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

namespace ElbrinExtra {

/// Animation clips call its methods, and it passes on what they say.
class EventCatcherAnimation : public engine::Component {
  DESCRIBED(EventCatcherAnimation, engine::Component)

 public:
  using AnimEvtStr = StringEvent;
  using AnimEvtFl = FloatEvent;
  using AnimEvtStrFl = engine::WiredEvent<std::string, float>;
  AnimEvtStr stringEvents;
  AnimEvtFl floatEvents;
  AnimEvtStrFl stringFloatEvents;

  void AnimEventString(const std::string& s) { stringEvents(s); }
  void AnimEventFloat(float f) { floatEvents(f); }
  void AnimEventStringFloat(const std::string& s, float f) { stringFloatEvents(s, f); }
};

}  // namespace ElbrinExtra
