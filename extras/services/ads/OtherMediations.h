#pragma once
#include "services/ads/AbstractMediation.h"

// Networks that this edition does not use.

/// It never has anything to show.
class DummyMediation : public AbstractMediation {
 public:
  void Initialize(std::function<void()> callback, bool supportInterstitial, bool supportBanner) override;
  bool IsInterstitialAvailable() const override { return false; }
  void LoadInterstitial() override {}
  void ShowInterstitial() override {}
  bool IsRewardedAvailable() const override { return false; }
  void LoadRewarded() override {}
  void ShowRewarded() override {}
};

struct AppLovinAds final : DummyMediation {};
struct IronSourceAds final : DummyMediation {};
struct MopubAds final : DummyMediation {};
struct MAX final : DummyMediation {};
struct Vrenn final : DummyMediation {};
struct LightGame final : DummyMediation {};

namespace Corvane {

/// Pays after a second in which nothing is to be seen.
class FakeMediation final : public AbstractMediation {
 public:
  void Initialize(std::function<void()> callback, bool supportInterstitial, bool supportBanner) override;
  void HotSwitchRewardedID(const std::string& /*rewardedId*/) override { LoadRewarded(); }
  bool IsInterstitialAvailable() const override { return true; }
  void LoadInterstitial() override {}
  void ShowInterstitial() override {}
  bool IsRewardedAvailable() const override { return rvLoaded_; }
  void LoadRewarded() override;
  void ShowRewarded() override;

 private:
  bool rvLoaded_ = false;
};

}  // namespace Corvane
