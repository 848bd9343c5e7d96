#include "screens/ads/MediationPopup.h"

#include "engine/reflect/Describe.h"
#include "services/ads/AbstractMediation.h"

using Self = MediationPopup;

DESCRIBE(MediationPopup) {
  type.Property<&Self::Name>("Name");
  type.Property<&Self::Error>("Error");
  type.Property<&Self::InterstitalLoading>("InterstitalLoading");
  type.Property<&Self::InterstitialAvailable>("InterstitialAvailable");
  type.Property<&Self::ShoudlShowInterstitial>("ShoudlShowInterstitial");
  type.Property<&Self::ShoudlLoadInterstitial>("ShoudlLoadInterstitial");
  type.Property<&Self::ShoudlShowInterstitialLoading>("ShoudlShowInterstitialLoading");
  type.Property<&Self::RewardedLoading>("RewardedLoading");
  type.Property<&Self::RewardedAvailable>("RewardedAvailable");
  type.Property<&Self::ShoudlShowRewarded>("ShoudlShowRewarded");
  type.Property<&Self::ShoudlLoadRewarded>("ShoudlLoadRewarded");
  type.Property<&Self::ShoudlShowRewardedLoading>("ShoudlShowRewardedLoading");
  type.Method<&Self::LoadRewarded>("LoadRewarded");
  type.Method<&Self::ShowRewarded>("ShowRewarded");
  type.Method<&Self::LoadInterstitial>("LoadInterstitial");
  type.Method<&Self::ShowInterstitial>("ShowInterstitial");
  type.Method<&Self::ShowBanner>("ShowBanner");
  type.Method<&Self::HideBanner>("HideBanner");
  type.Method<&Self::ShowTestSuite>("ShowTestSuite");
}

namespace {
AbstractMediation* Client() { return Mediation::Instance().Client(); }
}  // namespace

std::string Self::Name() const { return Client() ? Client()->Name() : std::string(); }
bool Self::InterstitialAvailable() const { return Mediation::Instance().IsInterstitialAvaliable(); }
bool Self::RewardedAvailable() const { return Mediation::IsRewardedAvailable(); }

// ---- its buttons

void Self::LoadRewarded() {
  Client()->LoadRewarded();
  Set(rewardedLoading_, true);
}
void Self::ShowRewarded() { Client()->ShowRewarded(); }
void Self::LoadInterstitial() {
  Client()->LoadInterstitial();
  Set(interstitialLoading_, true);
}
void Self::ShowInterstitial() { Client()->ShowInterstitial(); }
void Self::ShowBanner() {
  Client()->LoadBanner(Mediation::BannerPosition::BottomCenter);
  Client()->ShowBanner();
}
void Self::HideBanner() { Client()->DestroyBanner(); }
void Self::ShowTestSuite() { Client()->ShowTestSuite(); }

// ---- what the network says

void Self::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  if (AbstractMediation* client = Client()) {
    client->OnInterstitialLoadedEvent.Set<&Self::OnInterstitialLoaded>(this);
    client->OnInterstitialLoadFailedEvent.Set<&Self::OnInterstitialLoadFailed>(this);
    client->OnInterstitialDismissedEvent.Set<&Self::OnInterstitialDismissed>(this);
    client->OnRewardedAdLoadedEvent.Set<&Self::OnRewardedLoaded>(this);
    client->OnRewardedAdLoadFailedEvent.Set<&Self::OnRewardedLoadFailed>(this);
    client->OnRewardedAdDismissedEvent.Set<&Self::OnRewardedDismissed>(this);
  }
  TriggerChanged(0xFFFF);
}

void Self::OnBeginDismiss(bool /*animated*/, float /*duration*/) {
  AbstractMediation* client = Client();
  if (!client) return;
  client->OnInterstitialLoadedEvent.Remove<&Self::OnInterstitialLoaded>(this);
  client->OnInterstitialLoadFailedEvent.Remove<&Self::OnInterstitialLoadFailed>(this);
  client->OnInterstitialDismissedEvent.Remove<&Self::OnInterstitialDismissed>(this);
  client->OnRewardedAdLoadedEvent.Remove<&Self::OnRewardedLoaded>(this);
  client->OnRewardedAdLoadFailedEvent.Remove<&Self::OnRewardedLoadFailed>(this);
  client->OnRewardedAdDismissedEvent.Remove<&Self::OnRewardedDismissed>(this);
}

void Self::Set(bool& loading, bool isLoading, const std::string& error) {
  loading = isLoading;
  error_ = error;
  TriggerChangeAll();
}

void Self::OnInterstitialLoaded(const std::string&) { Set(interstitialLoading_, false); }
void Self::OnInterstitialLoadFailed(const std::string&, const std::string& error) {
  Set(interstitialLoading_, false, "Error load Interstitial " + error);
}
void Self::OnInterstitialDismissed(const std::string&) { Set(interstitialLoading_, false, error_); }
void Self::OnRewardedLoaded(const std::string&) { Set(rewardedLoading_, false); }
void Self::OnRewardedLoadFailed(const std::string&, const std::string& error) {
  Set(rewardedLoading_, false, "Error load Rewarded " + error);
}
void Self::OnRewardedDismissed(const std::string&) { Set(rewardedLoading_, false, error_); }
