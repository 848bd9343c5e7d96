#pragma once
#include "ui/framework/popups/Popup.h"

namespace engine {
class RectTransform;
}

/// What the player can choose for the whole game, who he is, and where he finds more about it. What he
/// chooses is kept on this device.
class SettingsPopup : public Corvane::Popup {
  DESCRIBED(SettingsPopup, Corvane::Popup)

 public:
  engine::Ref<engine::RectTransform> userText;  // says who he is

  bool IsChina() const;
  bool MusicEnabled() const;
  void SetMusicEnabled(bool enabled);
  void ToggleMusic() { SetMusicEnabled(!MusicEnabled()); }
  bool SfxEnabled() const;
  void SetSfxEnabled(bool enabled);
  void ToggleSfx() { SetSfxEnabled(!SfxEnabled()); }
  bool VibrateEnabled() const;
  void ToggleVibrate();
  bool NotificationEnabled() const;
  float MusicVolume() const;
  float SfxVolume() const;

  std::string Version() const;
  std::string UserID() const { return {}; }
  std::string UserIDChina() const;
  void FillUserIDChina();
  void CopyUserID();

  // Pages on the web, for those that the build knows. The first visit to two of them is worth some diamonds.
  bool HasFBPage() const;
  bool HasInstagram() const;
  bool HasZUMO() const;
  bool FBPageRewarded() const;
  bool InstagramRewarded() const;
  void OnFBPagePressed();
  void OnInstagramPressed();
  void OnZUMOPressed();

  void OnPrivacyPolicyClicked();
  void OnUserTermClicked();
  bool HasSupport() const;
  void ShowGameInfoPopup();
  // For developers.
  void ShowMediationDebugger();
  void LogServerTime();

  void OnStart() override { FillUserIDChina(); }

 private:
  void RewardOnce(const char* key);

  std::string userIDChina_;
};
