#include "services/ads/MordaleManagerScript.h"

#include "engine/reflect/Describe.h"
#include "services/ads/MordaleAdvert.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/ads/MordalePayment.h"
#include "services/ads/MordaleSDK.h"
#include "utility/runtime/Logger.h"

DESCRIBE(MordaleManagerScript) {}

namespace {

template <class... A> void Say(std::string_view format, const A&... arguments) {
  Logger::Log<MordaleManagerScript>(format, arguments...);
}

}  // namespace

void MordaleManagerScript::OnStart() {
  using MordaleConstants::AdEvent;
  using MordaleConstants::PaymentEvent;
  using MordalePaymentDelegate::Order;
  MordaleSDK::setLogDebug(true);
  MordaleSDK::initSDK();
  MordaleAdvertDelegate::setRewardVideoDelegate(
      [](AdEvent event, bool rewarded) { Say("Video: {0}, {1}", engine::EnumName(event), rewarded); });
  MordaleAdvertDelegate::setInterstitialAdDelegate(
      [](AdEvent event) { Say("Interstitial: {0}", engine::EnumName(event)); });
  MordaleAdvertDelegate::setNativeAdDelegate(
      [](AdEvent event) { Say("Native: {0}", engine::EnumName(event)); });
  MordaleAdvertDelegate::setBannerAdDelegate([](bool shown) { Say("Banner: {0}", shown); });
  MordalePaymentDelegate::setProductListDelegate(
      [](const auto& products) { Say("Products: {0}", products.size()); });
  MordalePaymentDelegate::setPaymentDelegate(
      [](PaymentEvent event, const Order&) { Say("Payment: {0}", engine::EnumName(event)); });
  MordalePaymentDelegate::setMissOrderDelegate(
      [](const Order& order) { Say("Missed order: {0}", order ? order->item : ""); });

  Say("Device: {0}", MordaleAdvert::GetDeviceInfo()["did"]);
  MordalePayment::GetProductList();
  MordaleAdvert::LoadNative();
  MordaleAdvert::ShowBanner(MordaleAdvert::MordaleBannerLocation::Bottom);
  MordalePayment::QuaryMissOrder();
  MordaleAnalytics::SetUserId("a player");
}
