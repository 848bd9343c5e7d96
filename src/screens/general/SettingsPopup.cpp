#include "screens/general/SettingsPopup.h"

#include "app/world/Settings.h"
#include "app/world/Utils.h"
#include "app/world/World.h"
#include "engine/canvas/RectTransform.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/OpenLink.h"
#include "engine/platform/Preferences.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "screens/common/CommonUI.h"
#include "screens/common/ViewHint.h"
#include "screens/general/SmtpHelper.h"
#include "services/ads/AbstractMediation.h"
#include "services/ads/Mediation.h"
#include "services/ads/MordaleAdvert.h"
#include "services/persistence/time/TimeController.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/PopupController.h"

namespace Settings = Corvane::Settings;

DESCRIBE(SettingsPopup) {
  using Self = SettingsPopup;
  type.Field<&Self::userText>("userText");
  type.Property<&Self::IsChina>("IsChina");
  type.Property<&Self::MusicEnabled, &Self::SetMusicEnabled>("MusicEnabled");
  type.Property<&Self::SfxEnabled, &Self::SetSfxEnabled>("SfxEnabled");
  type.Property<&Self::VibrateEnabled>("VibrateEnabled");
  type.Property<&Self::NotificationEnabled>("NotificationEnabled");
  type.Property<&Self::MusicVolume>("MusicVolume");
  type.Property<&Self::SfxVolume>("SfxVolume");
  type.Property<&Self::Version>("Version");
  type.Property<&Self::UserID>("UserID");
  type.Property<&Self::UserIDChina>("UserIDChina");
  type.Property<&Self::HasFBPage>("HasFBPage");
  type.Property<&Self::HasInstagram>("HasInstagram");
  type.Property<&Self::HasZUMO>("HasZUMO");
  type.Property<&Self::FBPageRewarded>("FBPageRewarded");
  type.Property<&Self::InstagramRewarded>("InstagramRewarded");
  type.Property<&Self::HasSupport>("HasSupport");
  type.Method<&Self::ToggleMusic>("ToggleMusic");
  type.Method<&Self::ToggleSfx>("ToggleSfx");
  type.Method<&Self::ToggleVibrate>("ToggleVibrate");
  type.Method<&Self::CopyUserID>("CopyUserID");
  type.Method<&Self::OnFBPagePressed>("OnFBPagePressed");
  type.Method<&Self::OnInstagramPressed>("OnInstagramPressed");
  type.Method<&Self::OnZUMOPressed>("OnZUMOPressed");
  type.Method<&Self::OnPrivacyPolicyClicked>("OnPrivacyPolicyClicked");
  type.Method<&Self::OnUserTermClicked>("OnUserTermClicked");
  type.Method<&Self::ShowGameInfoPopup>("ShowGameInfoPopup");
  type.Method<&Self::ShowMediationDebugger>("ShowMediationDebugger");
  type.Method<&Self::LogServerTime>("LogServerTime");
}

// ---- switches

bool SettingsPopup::IsChina() const { return Settings::China; }
bool SettingsPopup::MusicEnabled() const { return Settings::MusicEnabled(); }
bool SettingsPopup::SfxEnabled() const { return Settings::SfxEnabled(); }
bool SettingsPopup::VibrateEnabled() const { return Settings::VibrateEnabled(); }
bool SettingsPopup::NotificationEnabled() const { return Settings::NotificationEnabled(); }
float SettingsPopup::MusicVolume() const { return Settings::MusicVolume(); }
float SettingsPopup::SfxVolume() const { return Settings::SfxVolume(); }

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
void SettingsPopup::ToggleVibrate() {
  Settings::VibrateEnabled().SetValue(!VibrateEnabled());
  TriggerChangeAll();
}

// ---- the player and his game

std::string SettingsPopup::Version() const {
  return engine::Format("{0}-{1}", Utils::GetAppVersionName(), Utils::GetAppVersionCode());
}
std::string SettingsPopup::UserIDChina() const { return T::Say("Settings/UID") + ":" + userIDChina_; }

void SettingsPopup::FillUserIDChina() {
  const auto device = MordaleAdvert::GetDeviceInfo();
  if (const std::string* id = device.Find("did")) userIDChina_ = *id;
  TriggerChangeAll();
}

void SettingsPopup::CopyUserID() {
  engine::SetClipboardText(userIDChina_);
  if (userText) SayAt(*userText, "Settings/Copied");
}

// ---- pages

bool SettingsPopup::HasFBPage() const { return *FB_PAGE; }
bool SettingsPopup::HasInstagram() const { return *INSTAGRAM_PAGE; }
bool SettingsPopup::HasZUMO() const { return *MAKER_PAGE; }

namespace {
constexpr const char *kFBPageRewarded = "Settings_FBPageRewarded",
                     *kInstagramRewarded = "Settings_InstagramRewarded";
bool IsRewarded(const char* key) { return engine::Preferences::Current().GetInt(key) > 0; }
}  // namespace

bool SettingsPopup::FBPageRewarded() const { return IsRewarded(kFBPageRewarded); }
bool SettingsPopup::InstagramRewarded() const { return IsRewarded(kInstagramRewarded); }

void SettingsPopup::RewardOnce(const char* key) {
  constexpr int kDiamonds = 15;
  if (IsRewarded(key) || !World()) return;
  engine::Preferences::Current().SetInt(key, 1);
  World()->AddDiamond(kDiamonds);
  if (CommonUI* rewards = CommonUI::Current()) {
    rewards->SpawnFlyingGem(kDiamonds, kDiamonds, Owner().Position(), 250, false, true);
  }
  TriggerChangeAll();
}

void SettingsPopup::OnFBPagePressed() {
  RewardOnce(kFBPageRewarded);
  engine::OpenLink(FB_PAGE);
}
void SettingsPopup::OnInstagramPressed() {
  RewardOnce(kInstagramRewarded);
  engine::OpenLink(INSTAGRAM_PAGE);
}
void SettingsPopup::OnZUMOPressed() { engine::OpenLink(MAKER_PAGE); }

void SettingsPopup::OnPrivacyPolicyClicked() { MordaleAdvert::ShowPolicyPage(); }
void SettingsPopup::OnUserTermClicked() { MordaleAdvert::showUserPotocol(); }
bool SettingsPopup::HasSupport() const { return SmtpHelper::IsAvailable(); }

void SettingsPopup::ShowGameInfoPopup() {
  if (auto* popups = Corvane::PopupController::Instance()) popups->ShowNamed("GameInfoPopup");
}
void SettingsPopup::ShowMediationDebugger() {
  if (AbstractMediation* client = Mediation::Instance().Client()) client->ShowTestSuite();
}
void SettingsPopup::LogServerTime() { Corvane::TimeController::Instance().Log(); }
