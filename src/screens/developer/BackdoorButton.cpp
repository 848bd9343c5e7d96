#include "screens/developer/BackdoorButton.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/presentation/DebugCanvas.h"

DESCRIBE(BackdoorButton) {
  type.Field<&BackdoorButton::backdoorEnabled>("backdoorEnabled");
  type.Field<&BackdoorButton::clicksNeeded>("clicksNeeded");
  type.Field<&BackdoorButton::maxClickInterval>("maxClickInterval");
  type.Field<&BackdoorButton::type>("type");
  type.Field<&BackdoorButton::onClicksReached>("onClicksReached");
}

void BackdoorButton::OnPointerClick(const engine::PointerEvent& /*event*/) {
  if (!backdoorEnabled) return;
  const double now = engine::Time().now;
  if (clickCounter_ > 0 && now - lastClick_ > maxClickInterval) ResetClick();
  ++clickCounter_;
  lastClick_ = now;
  if (clickCounter_ < clicksNeeded) return;
  ResetClick();
  Act();
  onClicksReached();
}

void BackdoorButton::ResetClick() {
  clickCounter_ = 0;
  lastClick_ = -1;
}

void BackdoorButton::Act() const {
  switch (type) {
    case Type::Default:
      break;
    case Type::ToggleDebug:
      ElbrinExtra::DebugUtils::ToggleDebugUI();
      break;
    case Type::ClearPrefs:
      ElbrinExtra::DebugUtils::ClearData();
      engine::LogInfo("Backdoor clear prefs");
      break;
  }
}
