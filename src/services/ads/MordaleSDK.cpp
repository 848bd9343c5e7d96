#include "services/ads/MordaleSDK.h"

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/text/Format.h"
#include "services/ads/IPartner.h"
#include "services/ads/MordaleAdvert.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/ads/MordalePayment.h"

namespace MordaleSDK {
namespace {

struct State {
  bool initialized = false, isDebuggable = false;
};

void Route(std::int32_t flag, std::int32_t code, const std::string& message) {
  engine::LogDetail(engine::Format("Partner: {0}, {1}", flag, code));
  if (flag < MordaleConstants::MordaleSDK_ResulType_PAY) {
    MordaleAdvertDelegate::Callback(flag, code);
  } else {
    MordalePaymentDelegate::Callback(flag, code, message);
  }
}

}  // namespace

void initSDK() {
  if (std::exchange(engine::Static<State>().initialized, true)) {
    return engine::LogWarning(
        "[Mordale Ads] The SDK has been initialized, please do not initialize the SDK repeatedly.");
  }
  engine::LogDetail("QuibboSDK version: 1.2.2");
  IPartner::Current().SetListener(&Route);
  IPartner::Ask("initSDK", MordaleConfig::getAPPID(), MordaleConfig::getAPPKEY());
  const std::string splash = MordaleConfig::getIdForSplash();
  if (!splash.empty() && splash != "xxx") IPartner::Ask("setSplashPlacementId", splash);
}

bool initialized() { return engine::Static<State>().initialized; }

void setLogDebug(bool value) {
  engine::Static<State>().isDebuggable = value;
  MordaleAnalytics::SetLogEnabled(value);
}
bool isDebuggable() { return engine::Static<State>().isDebuggable; }

}  // namespace MordaleSDK

namespace MordaleConfig {
namespace {
std::string Read(const char* key) {
  engine::LogDetail(std::string("Mordale: getGameConfig ") + key);
  return IPartner::Ask("getBasicConfigValueFromAssets", key).ToString();
}
}  // namespace

std::string getAPPID() { return Read("mGameId_AppId"); }
std::string getAPPKEY() { return Read("mGameId_AppKey"); }
std::string getIdForSplash() { return Read("mPlacementId_splash_all"); }
std::string getIdForVideo() { return Read("mPlacementId_rewardvideo_all"); }
std::string getIdForInterstitial() { return Read("mPlacementId_interstitial_all"); }
std::string getIdForBanner() { return Read("mPlacementId_native_all"); }
std::string getIdForAnalytic() { return Read("mGameId_analytic_key"); }
std::string getChannel() { return Read("mGameId_analytic_channel"); }

}  // namespace MordaleConfig
