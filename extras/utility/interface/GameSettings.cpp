#include "utility/interface/GameSettings.h"

#include <array>
#include <optional>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/interface/ToggleSprite.h"
#include "utility/runtime/StoredPref.h"

namespace GameSettings {
namespace {

constexpr std::array kKeys{"_Settings_SOUND", "_Settings_VIBRATION", "_Settings_NOTIFICATIONS"};

using Remembered = std::array<std::optional<bool>, kKeys.size()>;

bool Exists(Setting setting) { return static_cast<std::size_t>(setting) < kKeys.size(); }

bool Remember(Setting setting) {
  std::optional<bool>& value = engine::Static<Remembered>()[static_cast<std::size_t>(setting)];
  if (!value) value = GetSettingBool(setting, true);
  return *value;
}

}  // namespace

bool Sound() { return Remember(Setting::Sound); }
bool Vibration() { return Remember(Setting::Vibration); }
bool Notifications() { return Remember(Setting::Notifications); }

bool GetSettingBool(Setting setting, bool defaultValue) {
  return Exists(setting) ? StoredPref::Get(kKeys[static_cast<std::size_t>(setting)], true) : defaultValue;
}

void SetSetting(Setting setting, bool value) {
  if (!Exists(setting)) return;
  StoredPref::Set(kKeys[static_cast<std::size_t>(setting)], value);
  engine::Static<Remembered>()[static_cast<std::size_t>(setting)].reset();
}

}  // namespace GameSettings

DESCRIBE(GameSettingButton) {
  type.Field<&GameSettingButton::setting>("setting");
  type.Method<&GameSettingButton::ToggleSetting>("ToggleSetting");
}

void GameSettingButton::OnWake() { toggle_ = Owner().Get<ToggleSprite>(); }

void GameSettingButton::Show() {
  if (toggle_) toggle_->UpdateSprite(CurrentSettingValue());
}

void GameSettingButton::ToggleSetting() {
  GameSettings::SetSetting(setting, !CurrentSettingValue());
  Show();
}
