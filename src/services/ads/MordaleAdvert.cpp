#include "services/ads/MordaleAdvert.h"

#include "engine/platform/Screen.h"
#include "services/ads/IPartner.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/ads/PartnerReceiver.h"

namespace {

template <class... A> bool IsTrue(std::string_view method, const A&... arguments) {
  const engine::Value answer = IPartner::Ask(method, arguments...);
  const bool* truth = answer.As<bool>();
  return truth && *truth;
}

}  // namespace

namespace MordaleAdvert {

void SetRewardVideoDelegate(std::function<void(AdEvent, bool)> receiver) {
  MordaleAdvertDelegate::setRewardVideoDelegate(std::move(receiver));
}
void SetInterstitialDelegate(std::function<void(AdEvent)> receiver) {
  MordaleAdvertDelegate::setInterstitialAdDelegate(std::move(receiver));
}

void LoadRewardVideo() { IPartner::Ask("loadVideoAd"); }
bool VideoIsReady() { return IsTrue("videoIsReady"); }
void ShowRewardVideo(const std::string& placementKey) { IPartner::Ask("showVideo", placementKey); }

void LoadInterstitialAd() { IPartner::Ask("loadInterstitialAd"); }
bool InterstitialIsReady() { return IsTrue("interstitialIsReady"); }
void ShowInterstitialAd(bool /*mustShow*/) { IPartner::Ask("showInterstitialAd", ""); }
bool CanShowInterstitial(bool mustShow) { return mustShow || IsTrue("canShowInterstitial", nullptr); }

void ShowInterstitialImage() { IPartner::Ask("showNativeInterstitial"); }
void ShowNativeImage() { IPartner::Ask("showNativeImage"); }
void ShowBanner(MordaleBannerLocation bannerLocation) {
  IPartner::Ask("showBanner", static_cast<std::int32_t>(bannerLocation));
}
void HiddenBanner() { IPartner::Ask("hiddenBanner"); }
std::int32_t BannerHeight() { return engine::Screen::Current().width / 5; }
void LoadNative() { IPartner::Ask("loadNative"); }
void ShowNative(std::int32_t height, std::int32_t bottom) { IPartner::Ask("showNativeAd", height, bottom); }
void RemoveNative() { IPartner::Ask("removeNativeAd"); }
float GetNativeRatio() { return static_cast<float>(IPartner::Ask("getNativeRatio").Number()); }
bool NativeIsReady() { return IsTrue("nativeIsReady"); }

void ShowPolicyPage() { IPartner::Ask("showPolicyPage"); }
void showUserPotocol() { IPartner::Ask("showUserPotocol"); }
void OpenFeedback(const OrderedMap<std::string, std::string>& attributes) {
  IPartner::Ask("goFeedbackActivity", attributes.empty() ? "" : MordaleAnalytics::ToJson(attributes));
}
void openPromotion() { IPartner::Ask("openPromotion", "menu"); }
bool isInMarket() { return IsTrue("isInMarket"); }
void ExitGame() { IPartner::Ask("exitGame"); }
void CloseSplashAd(bool close) { IPartner::Ask("closeSplashAd", close); }
void CheckWordsUsable(const std::string& words) { IPartner::Ask("checkSensitiveWords", words); }
OrderedMap<std::string, std::string> GetDeviceInfo() {
  OrderedMap<std::string, std::string> info;
  info["did"] = IPartner::Ask("getDeviceId").ToString();
  return info;
}
void SetAccountId(const std::string& account) { IPartner::Ask("setAccountId", account); }

}  // namespace MordaleAdvert

namespace MordaleAdvertDelegate {
namespace {

struct Receivers {
  PartnerReceiver<AdEvent> interstitial, native;
  PartnerReceiver<AdEvent, bool> video;
  PartnerReceiver<bool> words, banner;
};
/// The partner's thread may outlive the game by a moment.
Receivers& All() {
  static auto* all = new Receivers;
  return *all;
}

}  // namespace

void setInterstitialAdDelegate(std::function<void(AdEvent)> receiver) {
  All().interstitial.Set(std::move(receiver));
}
void setRewardVideoDelegate(std::function<void(AdEvent, bool)> receiver) {
  All().video.Set(std::move(receiver));
}
void setSensitiveWordsDelegate(std::function<void(bool)> receiver) { All().words.Set(std::move(receiver)); }
void setBannerAdDelegate(std::function<void(bool)> receiver) { All().banner.Set(std::move(receiver)); }
void setNativeAdDelegate(std::function<void(AdEvent)> receiver) { All().native.Set(std::move(receiver)); }

void clearDelegates() {
  All().interstitial.Set({});
  All().video.Set({});
  All().words.Set({});
}

AdEvent getAdEvent(std::int32_t code) {
  if (code == 0 || code == 1) return AdEvent::AdEventClose;
  return code >= 2 && code <= 5 ? AdEvent(code) : AdEvent::AdEventLoadFail;
}

void Callback(std::int32_t flag, std::int32_t code) {
  using namespace MordaleConstants;
  const AdEvent event = getAdEvent(code);
  const bool isOne = code == 1;  // of a video: closed after its reward was earned
  if (flag == MordaleSDK_ResulType_Interstitial) All().interstitial(event);
  if (flag == MordaleSDK_ResulType_Video) All().video(event, isOne);
  if (flag == MordaleSDK_ResulType_SENSITIVE_WORDS) All().words(isOne);
  if (flag == MordaleSDK_ResulType_Banner) All().banner(isOne);
  if (flag == MordaleSDK_ResulType_Native) All().native(event);
}

}  // namespace MordaleAdvertDelegate
