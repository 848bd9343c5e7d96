#pragma once
#include "ui/framework/popups/Popup.h"

/// What the player can choose for the whole game. All of it is kept on this device.
class SettingsPopup : public Corvane::Popup {
  DESCRIBED(SettingsPopup, Corvane::Popup)

 public:
  bool MusicEnabled() const;
  void SetMusicEnabled(bool enabled);
  void ToggleMusic() { SetMusicEnabled(!MusicEnabled()); }
  bool SfxEnabled() const;
  void SetSfxEnabled(bool enabled);
  void ToggleSfx() { SetSfxEnabled(!SfxEnabled()); }
};
