/*
 * Sends a click on an interactable button to the event all share, then to its own; otherwise
 * neither hears of it.
 */
#include "engine/canvas/Button.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Button) { type.Field<&Button::onClick>("onClick"); }

Event<>& Button::Clicked() {
  struct Everywhere {
    Event<> clicked;
  };
  return Static<Everywhere>().clicked;
}

void Button::OnPointerClick(const PointerEvent& /*event*/) {
  if (!IsInteractable()) return;
  Clicked()();
  onClick();
}

}  // namespace engine
