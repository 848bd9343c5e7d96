#include "ui/framework/SimpleTooltipCaller.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/T.h"
#include "utility/presentation/SimpleTooltip.h"

DESCRIBE(SimpleTooltipCaller) {
  type.Field<&SimpleTooltipCaller::fixedText>("fixedText");
  type.Field<&SimpleTooltipCaller::localeText>("localeText");
  type.Field<&SimpleTooltipCaller::hideOnDisable>("hideOnDisable");
  type.Method<&SimpleTooltipCaller::Call>("Call");
  type.Method<&SimpleTooltipCaller::CallFixed>("CallFixed");
  type.Method<&SimpleTooltipCaller::Hide>("Hide");
}

void SimpleTooltipCaller::Call(const std::string& text) {
  lastCalledText_ = text;
  if (SimpleTooltip* tooltip = SimpleTooltip::Current()) tooltip->Show(text, Owner().Position());
}

void SimpleTooltipCaller::CallFixed() { Call(localeText.empty() ? fixedText : T::Say(localeText)); }

void SimpleTooltipCaller::Hide() {
  SimpleTooltip* tooltip = lastCalledText_ ? SimpleTooltip::Current() : nullptr;
  if (!tooltip || lastCalledText_ != tooltip->CurrentText()) return;
  lastCalledText_.reset();
  tooltip->Hide(true);
}

void SimpleTooltipCaller::OnDisable() {
  if (hideOnDisable) Hide();
}
