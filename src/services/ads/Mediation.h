#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/object/Event.h"
#include "engine/object/Static.h"
#include "engine/reflect/Type.h"

class AbstractMediation;
namespace Corvane {
enum class EventType : std::int32_t;
}

/// Advertisements: what they pay for, and when they may come. Whoever wants something for a video asks here,
/// and gets it at once from players who have bought their freedom from advertisements, or have a ticket.
class Mediation : public engine::Object {
 public:
  enum class AdType : std::int32_t { Banner, Interstitial, Rewarded };
  enum class BannerPosition : std::int32_t {
    TopLeft,
    TopCenter,
    TopRight,
    Centered,
    BottomLeft,
    BottomCenter,
    BottomRight
  };

  /// What a video is watched for.
  enum class RewardType : std::int32_t {
    None = 0,
    Offline = 1,
    Gold = 2,
    Speed = 3,
    Power = 4,
    Spin = 5,
    ShopDiamond = 6,
    TimeTravel = 7,
    CostReduce = 8,
    VipInvestor = 9,
    MoreLogs = 10,
    InstantOrders = 11,
    VipOrder = 12,
    FlashSale = 13,
    Chest = 14,
    SpecialOrder = 15,
    MissionExtraDiamond = 16,
    RenewConstructionOrders = 200,
    SkipConstructionPart = 201,
    SkipConstructionSite = 202,
  };
  friend DESCRIBED_ENUM(RewardType, None, Offline, Gold, Speed, Power, Spin, ShopDiamond, TimeTravel,
                        CostReduce, VipInvestor, MoreLogs, InstantOrders, VipOrder, FlashSale, Chest,
                        SpecialOrder, MissionExtraDiamond, RenewConstructionOrders, SkipConstructionPart,
                        SkipConstructionSite);

  struct Reward {
    std::string label;
    std::int32_t amount = 0;
    std::string ToString() const;
  };

  Mediation();
  static Mediation& Instance() { return engine::Static<Mediation>(); }

  // ---- videos
  static void Initialize(bool loadAdAfterInit = true);
  static void OnApplicationPause(bool paused);
  /// Bought for the current world.
  static bool AdFree();
  static bool HasTickets();
  static bool IsRewardedAvailable();
  /// `onRewarded` comes when the video was watched to its end, and `onDismissed` after it, or alone. A new
  /// request takes the place of one that is under way.
  static void ShowRewardedVideo(RewardType type, const engine::Callback<>& onRewarded,
                                const engine::Callback<>& onDismissed = {});
  /// Where there is no video, the player is told.
  static void ShowRewardedVideoIfAvailable(RewardType type, const engine::Callback<>& onRewarded,
                                           const engine::Callback<>& onDismissed = {},
                                           const engine::Callback<>& onNoAds = {});

  engine::Event<AdType> AdShown, AdDismissed;
  bool IsAdShowing() const { return isAdShowing_; }
  bool SdkInitialized() const { return sdkInitialized_; }
  bool LoadAdAfterInit() const { return loadAdAfterInit_; }
  AbstractMediation* Client() const { return mediation_.get(); }
  /// Over all launches.
  std::int32_t WatchVideoCount() const;
  /// Seconds from the last request to its video.
  double RvHitDelay() const { return rvHitDelay_; }
  void ShouldRequestLoadAds();
  void RequestRewardedVideo();
  void ShouldHotSwitchRewardedID(const std::string& rewardedId);
  void HotSwitchRewardedID(const std::string& rewardedId);
  void GrantGdpr();
  void RevokeGdpr();
  /// The player has said what he allows: the first time, all advertisements are asked for.
  void OnGdprChanged(Corvane::EventType event, const engine::Value& data);
  void ShowDebugger();

  /// An advertisement begins, which is told before anybody is asked to show it, or has ended in whatever way.
  void OnAdShown(AdType type);
  void OnAdDismissed(AdType type);

  // ---- what comes between two moments of the game, or lies below it. Both are off.
  bool SupportInterstitial = false, SupportBanner = false;

  /// Moments of the game between which one may come.
  enum class InterstitialEvent : std::int32_t { None, GameEnd, GameReplay, Back };
  struct IInterstitialEventData {
    virtual ~IInterstitialEventData() = default;
  };
  class IInterstitialStrategy {
   public:
    virtual ~IInterstitialStrategy() = default;
    virtual bool ShouldShowInterstitial(const IInterstitialEventData* data) = 0;
    virtual void OnInterstitialShown() = 0;
    virtual void OnRewardedBonus() = 0;
  };
  /// Lets some time pass after each advertisement.
  class InterstitialStrategyInterval : public IInterstitialStrategy {
   public:
    static constexpr double DefaultIntervalSeconds = 90, FirstDelaySeconds = 15;
    double Interval = DefaultIntervalSeconds;

    InterstitialStrategyInterval();
    bool ShouldShowInterstitial(const IInterstitialEventData* data) override;
    void OnInterstitialShown() override;
    void OnRewardedBonus() override { OnInterstitialShown(); }

   private:
    double lastShownSeconds_;
  };
  std::unique_ptr<IInterstitialStrategy> ActiveInterstitialStrategy;

  /// One is on the screen, or was a moment ago.
  bool AdJustShown() const;
  static bool ShouldShowAds();
  bool ShouldShowInterstitial() const { return SupportInterstitial && ShouldShowAds(); }
  bool ShouldShowBanner() const { return SupportBanner && ShouldShowAds(); }
  bool IsInterstitialAvaliable() const;
  std::int32_t WatchInterstitialCount() const;
  void RequestInterstitial();
  void ShowInterstitial();
  /// A moment of the game in which one may come. `final` goes on with the game, now or after it.
  void TriggerInterstitialEvent(const IInterstitialEventData* data, const engine::Callback<>& final);
  void TriggerInterstitialEvent(const engine::Callback<>& final) { TriggerInterstitialEvent(nullptr, final); }
  void LoadBanner(BannerPosition position);
  void ShowBanner(BannerPosition position);
  void HideBanner();
  void DestroyBanner();

 private:
  /// The request for a video that is under way.
  class VideoHandler {
   public:
    RewardType Type = RewardType::None;

    void Begin(RewardType type, const engine::Callback<>& onRewarded, const engine::Callback<>& onDismissed);
    void OnRewarded();
    void OnDismissed();
    void OnDisplayFailed();

   private:
    engine::Callback<> onRewarded_, onDismissed_;
    bool rewarded_ = false, dismissed_ = false;
  };
  /// When to ask again after loads that failed: later each time.
  struct Retry {
    std::int32_t delay = 0;  // seconds
    bool isPending = false;
  };
  void AskAgain(Retry& retry, std::int32_t longest, const char* what, void (Mediation::*request)());

  static bool InterceptRv(const engine::Callback<>& onRewarded, const engine::Callback<>& onDismissed);
  void DoShowRewardedVideo(RewardType type, const engine::Callback<>& onRewarded,
                           const engine::Callback<>& onDismissed);
  void OnSdkInitialized();
  void LoadAllAds();
  void ListenToVideos();
  void ListenToInterstitials();

  void OnRewardedLoaded(const std::string& adUnit);
  void OnRewardedLoadFailed(const std::string& adUnit, const std::string& error);
  void OnRewardedDisplayed(const std::string& adUnit);
  void OnRewardedClicked(const std::string& adUnit);
  void OnRewardedDisplayFailed(const std::string& adUnit, const std::string& error);
  void OnRewardedReceived(const std::string& adUnit, const Reward& reward);
  void OnRewardedDismissed(const std::string& adUnit);
  void OnRewardedExpired(const std::string& adUnit);

  void OnInterstitialLoaded(const std::string& adUnit);
  void OnInterstitialLoadFailed(const std::string& adUnit, const std::string& error);
  void OnInterstitialDisplayed(const std::string& adUnit);
  void OnInterstitialDisplayFailed(const std::string& adUnit, const std::string& error);
  void OnInterstitialClicked(const std::string& adUnit);
  void OnInterstitialDismissed(const std::string& adUnit);
  void OnInterstitialExpired(const std::string& adUnit);
  void EndInterstitial();

  std::shared_ptr<AbstractMediation> mediation_;
  bool sdkInitialized_ = false, loadAdAfterInit_ = false;
  bool isAdShowing_ = false, preloaded_ = false;
  double adTrackingTs_ = 0;  // when one began or ended
  double rvLoadStartTs_ = 0, rvHitDelay_ = 0;
  VideoHandler handler_;
  Retry videoRetry_, interstitialRetry_;
  engine::Callback<> interstitialDismissHandler_;
  bool bannerCreated_ = false;
};
