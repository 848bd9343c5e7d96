#include "services/ads/MordaleAds.h"

#include "services/ads/MordaleAdvert.h"
#include "services/ads/MordaleSDK.h"
#include "utility/runtime/Logger.h"

using MordaleConstants::AdEvent;

namespace {
constexpr const char* kError = "Because it said so";  // it never says more
}

std::string MordaleAds::GetRewardAnalyticsName(Mediation::RewardType type) {
  using enum Mediation::RewardType;
  switch (type) {
    case Offline:
      return "offline_x2";
    case Gold:
      return "income_x2";
    case Speed:
      return "speed_up";
    case ShopDiamond:
      return "diamond_free";
    case VipInvestor:
      return "vip_investor";
    case MoreLogs:
      return "extra_logs";
    case InstantOrders:
      return "neworder_get";
    case VipOrder:
      return "ordervalue_x2";
    case Chest:
      return "chest_free";
    case SpecialOrder:
      return "vip_order";
    default:
      return {};
  }
}

void MordaleAds::Initialize(std::function<void()> callback, bool /*supportInterstitial*/,
                            bool /*supportBanner*/) {
  Log("Initialize", "Mordale Ads starts initializing");
  MordaleSDK::setLogDebug(false);
  MordaleSDK::initSDK();
  MordaleAdvertDelegate::setRewardVideoDelegate(
      [this](AdEvent event, bool rewarded) { OnRewardedEvent(event, rewarded); });
  MordaleAdvertDelegate::setInterstitialAdDelegate([this](AdEvent event) { OnInterstitialEvent(event); });
  callback();
}

bool MordaleAds::IsInterstitialAvailable() const { return MordaleAdvert::InterstitialIsReady(); }
void MordaleAds::LoadInterstitial() { MordaleAdvert::LoadInterstitialAd(); }
void MordaleAds::ShowInterstitial() { MordaleAdvert::ShowInterstitialAd(false); }

bool MordaleAds::IsRewardedAvailable() const { return MordaleAdvert::VideoIsReady(); }
void MordaleAds::LoadRewarded() { MordaleAdvert::LoadRewardVideo(); }
void MordaleAds::ShowRewarded() { MordaleAdvert::ShowRewardVideo(""); }
void MordaleAds::ShowRewarded(Mediation::RewardType rewardType) {
  const std::string placement = GetRewardAnalyticsName(rewardType);
  Logger::Log<MordaleAds>("ShowRewarded: {0}", placement);
  MordaleAdvert::ShowRewardVideo(placement);
}

// ---- on the partner's thread

void MordaleAds::OnRewardedEvent(AdEvent event, bool rewarded) {
  Log("OnRewardedEvent", engine::EnumName(event));
  switch (event) {
    case AdEvent::AdEventClose:
      if (rewarded) OnRewardedAdReceivedReward("", {});
      return OnRewardedAdDismissed("");
    case AdEvent::AdEventClick:
      return OnRewardedAdClicked("");
    case AdEvent::AdEventLoaded:
      return OnRewardedAdLoaded("");
    case AdEvent::AdEventShowSuccess:
      return OnRewardedAdDisplayed("");
    case AdEvent::AdEventShowFail:
      return OnRewardedAdDisplayFailed("", kError);
    case AdEvent::AdEventLoadFail:
      return OnRewardedAdLoadFailed("", kError);
    case AdEvent::AdEventPurchase:
      return;
  }
}

void MordaleAds::OnInterstitialEvent(AdEvent event) {
  Log("OnInterstitialEvent", engine::EnumName(event));
  switch (event) {
    case AdEvent::AdEventClose:
      return OnInterstitialDismissed("");
    case AdEvent::AdEventClick:
      return OnInterstitialClicked("");
    case AdEvent::AdEventLoaded:
      return OnInterstitialLoaded("");
    case AdEvent::AdEventShowSuccess:
      return OnInterstitialDisplayed("");
    case AdEvent::AdEventShowFail:
      return OnInterstitialDisplayFailed("", kError);
    case AdEvent::AdEventLoadFail:
      return OnInterstitialLoadFailed("", kError);
    case AdEvent::AdEventPurchase:
      return;
  }
}
