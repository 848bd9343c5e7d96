#pragma once
#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class Button final : public Selectable, public IPointerClickHandler {
  DESCRIBED(Button, engine::Selectable)
 public:
  WiredEvent<> onClick;
  /// The same for all buttons and toggles, before their own.
  static Event<>& Clicked();
  void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace engine
