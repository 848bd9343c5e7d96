#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

/// Is on or off, and tells of each change.
class StateToggler : public engine::Component {
  DESCRIBED(StateToggler, engine::Component)

 public:
  bool state = true;
  std::int32_t index = 0;  // for those who bring several into an order
  BoolEvent StateChangedEvent;
  engine::Event<StateToggler*> StateChanged;  // before the other

  // Written in silence.
  bool State() const { return state; }
  void SetState(bool s) { state = s; }
  std::int32_t Index() const { return index; }
  void SetIndex(std::int32_t i) { index = i; }

  bool IsToogle() const { return state; }
  void Toggle(bool s);
  void ToggleTrue() { Toggle(true); }
  void ToggleFalse() { Toggle(false); }
};
