#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "services/ads/MordaleConstants.h"
#include "utility/core/OrderedMap.h"

/// The publisher's advertisements and pages.
namespace MordaleAdvert {

enum class MordaleBannerLocation : std::int32_t { Top, Bottom };

using AdEvent = MordaleConstants::AdEvent;

/// The same as those of MordaleAdvertDelegate.
void SetRewardVideoDelegate(std::function<void(AdEvent, bool rewarded)> receiver);
void SetInterstitialDelegate(std::function<void(AdEvent)> receiver);

void LoadRewardVideo();
bool VideoIsReady();
void ShowRewardVideo(const std::string& placementKey);

void LoadInterstitialAd();
bool InterstitialIsReady();
void ShowInterstitialAd(bool mustShow);
bool CanShowInterstitial(bool mustShow);

void ShowInterstitialImage();
void ShowNativeImage();
void ShowBanner(MordaleBannerLocation bannerLocation);
void HiddenBanner();
std::int32_t BannerHeight();
void LoadNative();
void ShowNative(std::int32_t height, std::int32_t bottom);
void RemoveNative();
float GetNativeRatio();
bool NativeIsReady();

void ShowPolicyPage();
void showUserPotocol();
void OpenFeedback(const OrderedMap<std::string, std::string>& attributes);
void openPromotion();
bool isInMarket();
void ExitGame();
void CloseSplashAd(bool close);
/// Whether a text may be shown to others; the answer comes to the receiver of MordaleAdvertDelegate.
void CheckWordsUsable(const std::string& words);
/// "did" is the device.
OrderedMap<std::string, std::string> GetDeviceInfo();
void SetAccountId(const std::string& account);
inline void SetAdDebuggable(bool /*debuggable*/) {}

}  // namespace MordaleAdvert

/// Who hears of them, on the partner's thread.
namespace MordaleAdvertDelegate {

using AdEvent = MordaleConstants::AdEvent;

void setInterstitialAdDelegate(std::function<void(AdEvent)> receiver);
void setRewardVideoDelegate(std::function<void(AdEvent, bool rewarded)> receiver);
void setSensitiveWordsDelegate(std::function<void(bool usable)> receiver);
void setBannerAdDelegate(std::function<void(bool showBanner)> receiver);
void setNativeAdDelegate(std::function<void(AdEvent)> receiver);

/// The first three hear nothing any more.
void clearDelegates();
AdEvent getAdEvent(std::int32_t code);
/// What the partner says of advertisements. A flag that nobody hears is dropped.
void Callback(std::int32_t flag, std::int32_t code);

}  // namespace MordaleAdvertDelegate
