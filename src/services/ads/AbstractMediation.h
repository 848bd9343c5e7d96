#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "engine/text/Format.h"
#include "services/ads/Mediation.h"

/// A network that brings advertisements. It says what happens through its reports, from any thread; those who
/// listen to the events hear of them on the main thread, one in each frame.
class AbstractMediation : public engine::Object {
 public:
  std::optional<bool> IsGdprApplicable;

  using AdUnitEvent = engine::Event<const std::string&>;
  using ErrorEvent = engine::Event<const std::string&, const std::string&>;
  AdUnitEvent OnInterstitialLoadedEvent, OnInterstitialDisplayedEvent, OnInterstitialClickedEvent,
      OnInterstitialDismissedEvent, OnInterstitialExpiredEvent;
  ErrorEvent OnInterstitialLoadFailedEvent, OnInterstitialDisplayFailedEvent;
  AdUnitEvent OnRewardedAdLoadedEvent, OnRewardedAdDisplayedEvent, OnRewardedAdClickedEvent,
      OnRewardedAdDismissedEvent, OnRewardedAdExpiredEvent;
  ErrorEvent OnRewardedAdLoadFailedEvent, OnRewardedAdDisplayFailedEvent;
  engine::Event<const std::string&, const Mediation::Reward&> OnRewardedAdReceivedRewardEvent;

  virtual std::string Name() const { return engine::TypeName(typeid(*this)); }
  virtual bool HasUserConsent() const { return hasUserConsent_; }
  virtual void SetHasUserConsent(bool consent) { hasUserConsent_ = consent; }
  /// `callback` comes once it can be used.
  virtual void Initialize(std::function<void()> callback, bool supportInterstitial, bool supportBanner) = 0;
  virtual void OnApplicationPause(bool /*paused*/) {}
  virtual void ShowTestSuite();
  virtual void HotSwitchRewardedID(const std::string& rewardedId);
  virtual void GrantGdpr() {}
  virtual void RevokeGdpr() {}

  virtual void LoadBanner(Mediation::BannerPosition /*position*/) {}
  virtual void ShowBanner() {}
  virtual void HideBanner() {}
  virtual void DestroyBanner() {}

  virtual bool IsInterstitialAvailable() const = 0;
  virtual void LoadInterstitial() = 0;
  virtual void ShowInterstitial() = 0;
  virtual bool IsRewardedAvailable() const = 0;
  virtual void LoadRewarded() = 0;
  virtual void ShowRewarded() = 0;
  virtual void ShowRewarded(Mediation::RewardType /*rewardType*/) { ShowRewarded(); }

  // ---- reports
  void OnInterstitialLoaded(const std::string& adUnit);
  void OnInterstitialLoadFailed(const std::string& adUnit, const std::string& error);
  void OnInterstitialDisplayed(const std::string& adUnit);
  void OnInterstitialDisplayFailed(const std::string& adUnit, const std::string& error);
  void OnInterstitialClicked(const std::string& adUnit);
  void OnInterstitialDismissed(const std::string& adUnit);
  void OnInterstitialExpired(const std::string& adUnit);
  void OnRewardedAdLoaded(const std::string& adUnit);
  void OnRewardedAdLoadFailed(const std::string& adUnit, const std::string& error);
  void OnRewardedAdDisplayed(const std::string& adUnit);
  void OnRewardedAdDisplayFailed(const std::string& adUnit, const std::string& error);
  void OnRewardedAdClicked(const std::string& adUnit);
  void OnRewardedAdDismissed(const std::string& adUnit);
  void OnRewardedAdReceivedReward(const std::string& adUnit, const Mediation::Reward& reward);
  void OnRewardedAdExpired(const std::string& adUnit);

 protected:
  // "MordaleAds.Initialize: ..."
  void Log(std::string_view method, std::string_view message) const;
  void Error(std::string_view method, std::string_view message) const;

 private:
  std::string Line(std::string_view method, std::string_view message) const;
  void Report(std::string_view method, AdUnitEvent AbstractMediation::*event, const std::string& adUnit);
  void ReportError(std::string_view method, ErrorEvent AbstractMediation::*event, const std::string& adUnit,
                   const std::string& error);
  void DispatchMainThread(std::function<void()> action);

  bool hasUserConsent_ = false;
};
