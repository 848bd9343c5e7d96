#include "screens/general/SystemAlert.h"

#include "app/world/Bootstrap.h"
#include "app/world/SystemAlertData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"

DESCRIBE(SystemAlert) {
  type.Field<&SystemAlert::title>("title");
  type.Field<&SystemAlert::message>("message");
  type.Field<&SystemAlert::buttons>("buttons");
  type.Method<&SystemAlert::Press>("Press");
}

void SystemAlert::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  const SystemAlertData nothing;
  const auto* alert = data.To<SystemAlertData>();
  const SystemAlertData& shown = alert ? *alert : nothing;
  title->SetText(shown.title);
  message->SetText(shown.message);
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->SetText(shown.buttons[i]);
    buttons[i]->Owner().GetInParents<engine::Button>(true)->Owner().SetActive(!shown.buttons[i].empty());
  }
  refusal_ = shown.buttons[1].empty() ? 0 : 1;
}

void SystemAlert::Press(std::int32_t button) {
  if (IsDismissing()) return;
  Dismiss(true);
  if (Bootstrap* game = Bootstrap::Instance()) game->OnNativeMessage("dialog:" + std::to_string(button));
}

bool SystemAlert::HandleEscape() {
  Press(refusal_);
  return true;
}
