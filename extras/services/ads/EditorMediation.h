#pragma once
#include "engine/content/Asset.h"
#include "services/ads/AbstractMediation.h"

/// How often the advertisements of an EditorMediation come, and after how many seconds.
class EditorMediationSettings : public engine::Asset {
  DESCRIBED(EditorMediationSettings, engine::Asset)

 public:
  float interstitialHit = 1, interstitialLatencyMin = 1, interstitialLatencyMax = 5;
  float rewardedHit = 1, rewardedLatencyMin = 1, rewardedLatencyMax = 5;
};

/// Plays a network without one: its advertisements are those of the MockCanvas.
class EditorMediation final : public AbstractMediation {
 public:
  engine::Ref<const EditorMediationSettings> settings;  // none: the usual ones

  void Initialize(std::function<void()> callback, bool supportInterstitial, bool supportBanner) override;
  void HotSwitchRewardedID(const std::string& /*rewardedId*/) override { LoadRewarded(); }

  void ShowBanner() override;
  void HideBanner() override;
  void DestroyBanner() override { HideBanner(); }

  bool IsInterstitialAvailable() const override { return isInterstitialAvailable_; }
  void LoadInterstitial() override;
  void ShowInterstitial() override;
  bool IsRewardedAvailable() const override { return isRewardedAvailable_; }
  void LoadRewarded() override;
  void ShowRewarded() override;
  void ShowRewarded(Mediation::RewardType rewardType) override;
  void ForceNewRewarded();
  void ExpireRewarded();

 private:
  const EditorMediationSettings& Settings() const;
  void Load(std::string_view method, float hit, float latencyMin, float latencyMax,
            std::function<void(bool)> onDone);

  bool isInterstitialAvailable_ = false, isRewardedAvailable_ = false;
};
