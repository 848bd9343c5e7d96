#include "engine/canvas/Button.h"

#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Button) { type.Field<&Button::onClick>("onClick"); }

void Button::OnPointerClick(const PointerEvent& /*event*/) {
  if (IsInteractable()) onClick();
}

}  // namespace engine
