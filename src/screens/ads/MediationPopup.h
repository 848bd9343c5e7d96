/*
 * Boils the state of interstitial and rewarded ads down to getters that a popup can bind its
 * controls to. For each kind, an availability query and a loading flag combine into three answers,
 * show, load or loading, of which exactly one is true for a given state. The handlers for loaded,
 * failed and dismissed ads are kept apart by kind, while the error text is shared by both.
 */
#pragma once
#include "ui/framework/popups/Popup.h"

/// For developers: how the network is, and its advertisements without anything that would ask for them.
class MediationPopup : public Corvane::Popup {
  DESCRIBED(MediationPopup, Corvane::Popup)

 public:
  std::string Name() const;
  const std::string& Error() const { return error_; }
  bool InterstitalLoading() const { return interstitialLoading_; }
  bool InterstitialAvailable() const;
  bool ShoudlShowInterstitial() const { return InterstitialAvailable(); }
  // Availability outranks the flag: with an ad ready and the flag still true, only the show getter
  // is true. Loading is offered when neither holds.
  bool ShoudlLoadInterstitial() const { return !InterstitialAvailable() && !interstitialLoading_; }
  bool ShoudlShowInterstitialLoading() const { return !InterstitialAvailable() && interstitialLoading_; }
  bool RewardedLoading() const { return rewardedLoading_; }
  bool RewardedAvailable() const;
  bool ShoudlShowRewarded() const { return RewardedAvailable(); }
  bool ShoudlLoadRewarded() const { return !RewardedAvailable() && !rewardedLoading_; }
  bool ShoudlShowRewardedLoading() const { return !RewardedAvailable() && rewardedLoading_; }

  void LoadRewarded();
  void ShowRewarded();
  void LoadInterstitial();
  void ShowInterstitial();
  void ShowBanner();
  void HideBanner();
  void ShowTestSuite();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnBeginDismiss(bool animated, float duration) override;

 private:
  // The flag comes by reference, so one routine can serve both kinds of ad. A call without an
  // error passes an empty text.
  void Set(bool& loading, bool isLoading, const std::string& error = {});
  void OnInterstitialLoaded(const std::string& adUnit);
  void OnInterstitialLoadFailed(const std::string& adUnit, const std::string& error);
  void OnInterstitialDismissed(const std::string& adUnit);
  void OnRewardedLoaded(const std::string& adUnit);
  void OnRewardedLoadFailed(const std::string& adUnit, const std::string& error);
  void OnRewardedDismissed(const std::string& adUnit);

  std::string error_;
  bool interstitialLoading_ = false, rewardedLoading_ = false;
};
