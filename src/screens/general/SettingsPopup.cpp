#include "screens/general/SettingsPopup.h"

#include "app/world/Settings.h"
#include "engine/reflect/Describe.h"

namespace Settings = Corvane::Settings;

DESCRIBE(SettingsPopup) {
  type.Property<&SettingsPopup::MusicEnabled, &SettingsPopup::SetMusicEnabled>("MusicEnabled");
  type.Property<&SettingsPopup::SfxEnabled, &SettingsPopup::SetSfxEnabled>("SfxEnabled");
  type.Method<&SettingsPopup::ToggleMusic>("ToggleMusic");
  type.Method<&SettingsPopup::ToggleSfx>("ToggleSfx");
}

bool SettingsPopup::MusicEnabled() const { return Settings::MusicEnabled(); }
bool SettingsPopup::SfxEnabled() const { return Settings::SfxEnabled(); }

void SettingsPopup::SetMusicEnabled(bool enabled) {
  if (enabled == MusicEnabled()) return;
  Settings::MusicEnabled().SetValue(enabled);
  TriggerChangeAll();
}

void SettingsPopup::SetSfxEnabled(bool enabled) {
  if (enabled == SfxEnabled()) return;
  Settings::SfxEnabled().SetValue(enabled);
  TriggerChangeAll();
}
