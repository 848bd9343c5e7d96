#pragma once
#include <array>
#include <vector>

#include "ui/framework/IEscapeResponder.h"
#include "ui/framework/popups/Popup.h"

namespace engine {
class Text;
}

/// A short question over everything else. The game gets the number of the pressed button.
class SystemAlert : public Corvane::Popup, public IEscapeResponder {
  DESCRIBED(SystemAlert, Corvane::Popup)

 public:
  engine::Ref<engine::Text> title, message;
  std::vector<engine::Ref<engine::Text>> buttons;  // their words

  void Press(std::int32_t button);
  /// As if the player said no; where there is nothing to refuse, he has read it.
  bool HandleEscape() override;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  std::int32_t refusal_ = 0;
};
