#include "app/view/FirstPersonInput.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

DESCRIBE(FirstPersonInput) {
  type.Method<&FirstPersonInput::OnInputJoystick>("OnInputJoystick");
  type.Method<&FirstPersonInput::OnInputDrag>("OnInputDrag");
}

namespace {
struct FirstPersonEvents {
  engine::Event<glm::vec2> joystick, drag;
};
}  // namespace

engine::Event<glm::vec2>& FirstPersonInput::OnJoystick() {
  return engine::Static<FirstPersonEvents>().joystick;
}
engine::Event<glm::vec2>& FirstPersonInput::OnDrag() { return engine::Static<FirstPersonEvents>().drag; }
