#include "services/ads/EditorMediation.h"

#include "engine/base/Random.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "services/ads/MockCanvas.h"
#include "services/ads/MordaleAds.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/Logger.h"

DESCRIBE(EditorMediationSettings) {
  using Self = EditorMediationSettings;
  type.Field<&Self::interstitialHit>("interstitialHit");
  type.Field<&Self::interstitialLatencyMin>("interstitialLatencyMin");
  type.Field<&Self::interstitialLatencyMax>("interstitialLatencyMax");
  type.Field<&Self::rewardedHit>("rewardedHit");
  type.Field<&Self::rewardedLatencyMin>("rewardedLatencyMin");
  type.Field<&Self::rewardedLatencyMax>("rewardedLatencyMax");
}

const EditorMediationSettings& EditorMediation::Settings() const {
  return settings ? *settings : engine::Static<EditorMediationSettings>();
}

void EditorMediation::Initialize(std::function<void()> callback, bool /*supportInterstitial*/,
                                 bool /*supportBanner*/) {
  const auto begin = [this, callback = std::move(callback)] {
    IsGdprApplicable = true;
    callback();
  };
  Executor::Instance()->Delay(1, begin, true);
}

void EditorMediation::Load(std::string_view method, float hit, float latencyMin, float latencyMax,
                           std::function<void(bool)> onDone) {
  engine::Random& random = engine::Random::Shared();
  const bool isHit = random.Value() < hit;
  const float delay = random.Value() * (latencyMax - latencyMin) + latencyMin;
  Log(method, engine::Format("{0} in {1} seconds", isHit ? "Hit" : "Failed", delay));
  Executor::Instance()->Delay(delay, [isHit, onDone = std::move(onDone)] { onDone(isHit); });
}

// ---- videos

void EditorMediation::LoadRewarded() {
  const EditorMediationSettings& how = Settings();
  Load("LoadRewarded", how.rewardedHit, how.rewardedLatencyMin, how.rewardedLatencyMax, [this](bool isHit) {
    isRewardedAvailable_ = isHit;
    isHit ? OnRewardedAdLoaded("") : OnRewardedAdLoadFailed("", "");
  });
}

void EditorMediation::ShowRewarded() {
  OnRewardedAdDisplayed("");
  const auto end = [this] {
    isRewardedAvailable_ = false;
    OnRewardedAdDismissed("");
  };
  const auto pay = [this] {
    isRewardedAvailable_ = false;
    OnRewardedAdReceivedReward("", {"Gold", 1});
    OnRewardedAdDismissed("");
  };
  MockCanvas::ShowIncentivized({this, pay}, {this, end});
}

void EditorMediation::ShowRewarded(Mediation::RewardType rewardType) {
  Logger::Log<MordaleAds>("ShowRewarded: {0}", MordaleAds::GetRewardAnalyticsName(rewardType));
  ShowRewarded();
}

void EditorMediation::ForceNewRewarded() {
  Executor::Instance()->Delay(1, [this] {
    isRewardedAvailable_ = true;
    OnRewardedAdLoaded("");
  });
}

void EditorMediation::ExpireRewarded() {
  isRewardedAvailable_ = false;
  OnRewardedAdExpired("");
}

// ---- others

void EditorMediation::LoadInterstitial() {
  const EditorMediationSettings& how = Settings();
  Load("LoadInterstitial", how.interstitialHit, how.interstitialLatencyMin, how.interstitialLatencyMax,
       [this](bool isHit) {
         isInterstitialAvailable_ = isHit;
         isHit ? OnInterstitialLoaded("") : OnInterstitialLoadFailed("", "");
       });
}

void EditorMediation::ShowInterstitial() {
  OnInterstitialDisplayed("");
  MockCanvas::ShowInterstitial({this, [this] {
                                  isInterstitialAvailable_ = false;
                                  OnInterstitialDismissed("");
                                }});
}

void EditorMediation::ShowBanner() { MockCanvas::ShowBanner(); }
void EditorMediation::HideBanner() { MockCanvas::HideBanner(); }
