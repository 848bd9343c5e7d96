#pragma once
#include <cstdint>

#include "engine/object/Event.h"
#include "engine/object/Static.h"
#include "engine/reflect/Type.h"

/// Advertisements. None is ever shown until a network is there to bring one.
class Mediation {
 public:
  enum class AdType : std::int32_t { Banner, Interstitial, Rewarded };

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

  static Mediation& Instance() { return engine::Static<Mediation>(); }

  static void Initialize() {}
  static void OnApplicationPause(bool /*paused*/) {}

  engine::Event<AdType> AdShown, AdDismissed;
  bool IsAdShowing = false;
  std::int32_t WatchVideoCount = 0;

  /// Bought for the current world.
  static bool AdFree();
  static bool HasTickets();
  /// Without advertisements, or for a ticket, the reward comes at once.
  static bool IsRewardedAvailable() { return AdFree() || HasTickets(); }
  /// Nothing is earned where there is no video.
  static void ShowRewardedVideo(RewardType type, const engine::Callback<>& onRewarded,
                                const engine::Callback<>& onDismissed = {});
  static void ShowRewardedVideoIfAvailable(RewardType type, const engine::Callback<>& onRewarded,
                                           const engine::Callback<>& onDismissed = {},
                                           const engine::Callback<>& onNoAds = {});
};
