#pragma once
#include "services/ads/AbstractMediation.h"
#include "services/ads/MordaleConstants.h"

/// The publisher's advertisements.
class MordaleAds final : public AbstractMediation {
 public:
  /// What he calls the place of the game that asks; empty for those that he does not know.
  static std::string GetRewardAnalyticsName(Mediation::RewardType type);

  void Initialize(std::function<void()> callback, bool supportInterstitial, bool supportBanner) override;
  bool IsInterstitialAvailable() const override;
  void LoadInterstitial() override;
  void ShowInterstitial() override;
  bool IsRewardedAvailable() const override;
  void LoadRewarded() override;
  void ShowRewarded() override;
  void ShowRewarded(Mediation::RewardType rewardType) override;

 private:
  void OnRewardedEvent(MordaleConstants::AdEvent event, bool rewarded);
  void OnInterstitialEvent(MordaleConstants::AdEvent event);
};
