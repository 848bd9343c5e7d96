#pragma once
#include "ui/framework/switches/UITabSub.h"

namespace engine {
class Toggle;
}

namespace ElbrinExtra::UI {

/// The toggle of its object is on while its tab is chosen, and chooses it.
class UITabToggle : public UITabButton {
  DESCRIBED(UITabToggle, UITabButton)

 public:
  void Setup() override;
  void CleanUp() override;
  void OnSelected() override;

 private:
  engine::Toggle* Toggle() const;
  void OnToggled(bool isOn);
};

}  // namespace ElbrinExtra::UI
