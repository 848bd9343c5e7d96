#pragma once
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Says something in the tooltip, at the place of its object.
class SimpleTooltipCaller : public engine::Component {
  DESCRIBED(SimpleTooltipCaller, engine::Component)

 public:
  std::string fixedText;
  std::string localeText;  // the key of a localized text, which goes before the fixed one
  bool hideOnDisable = false;

  /// What it has shown last, and not hidden since.
  const std::optional<std::string>& LastCalledText() const { return lastCalledText_; }
  void Call(const std::string& text);
  void CallFixed();
  /// Unless somebody else says something by now.
  void Hide();

  void OnDisable() override;

 private:
  std::optional<std::string> lastCalledText_;
};
