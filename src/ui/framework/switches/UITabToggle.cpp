#include "ui/framework/switches/UITabToggle.h"

#include "engine/canvas/Toggle.h"
#include "engine/reflect/Describe.h"

namespace ElbrinExtra::UI {

DESCRIBE(UITabToggle) {}

engine::Toggle* UITabToggle::Toggle() const { return Owner().Get<engine::Toggle>(); }

void UITabToggle::Setup() {
  UITabButton::Setup();
  if (!Toggle()) return;
  Toggle()->onValueChanged.Set<&UITabToggle::OnToggled>(this);
  if (IsSelected()) OnSelected();  // another tab may have been chosen while it was closed
}

void UITabToggle::CleanUp() {
  UITabButton::CleanUp();
  if (Toggle()) Toggle()->onValueChanged.Remove<&UITabToggle::OnToggled>(this);
}

/// Its group switches the others off.
void UITabToggle::OnSelected() {
  if (Toggle()) Toggle()->SetIsOn(true);
}

void UITabToggle::OnToggled(bool isOn) {
  if (isOn && !IsSelected()) OnPressed();
}

}  // namespace ElbrinExtra::UI
