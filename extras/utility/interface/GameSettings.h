#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class ToggleSprite;

/// What the player switches on and off for the whole device. The preferences keep it; all begins on. Whoever
/// makes a sound has to ask: that of the game follows Corvane::Settings.
namespace GameSettings {

enum class Setting : std::int32_t { Sound = 0, Vibration = 1, Notifications = 2 };
DESCRIBED_ENUM(Setting, Sound, Vibration, Notifications)

// Read once, then remembered until they are set.
bool Sound();
bool Vibration();
bool Notifications();

/// From the preferences; `defaultValue` for a setting that does not exist.
bool GetSettingBool(Setting setting, bool defaultValue);
void SetSetting(Setting setting, bool value);

}  // namespace GameSettings

/// Switches a setting, and shows it with the ToggleSprite of its object.
class GameSettingButton : public engine::Component {
  DESCRIBED(GameSettingButton, engine::Component)

 public:
  GameSettings::Setting setting = GameSettings::Setting::Sound;

  bool CurrentSettingValue() const { return GameSettings::GetSettingBool(setting, false); }
  void ToggleSetting();

  void OnWake() override;
  void OnEnable() override { Show(); }

 private:
  void Show();
  engine::Ref<ToggleSprite> toggle_;
};
