#include "screens/widgets/TapTapButton.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/TimeUtils.h"

DESCRIBE(TapTapButton) {
  type.Field<&TapTapButton::rate>("rate");
  type.Field<&TapTapButton::onClick>("onClick");
}

void TapTapButton::OnPointerClick(const engine::PointerEvent& /*event*/) {
  const double now = TimeUtils::CurrentSeconds();
  if (now - stamp_ > 1 || now < stamp_) {
    count_ = 0;
    stamp_ = now;
  }
  if (++count_ != rate) return;
  stamp_ = 0;
  onClick();
}
