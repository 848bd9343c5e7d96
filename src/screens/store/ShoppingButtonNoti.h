#pragma once
#include "screens/common/AUINotification.h"

class FreeChest;
class RewardManager;
namespace Corvane {
class ShopRvDiamondReward;
}

/// The badges of the shop: something in it is free.
class ShoppingButtonNoti : public AUINotification {
  DESCRIBED(ShoppingButtonNoti, AUINotification)

 public:
  // Null without a world, or in one without them.
  ::RewardManager* RewardManager() const;
  ::FreeChest* FreeChest() const;
  Corvane::ShopRvDiamondReward* RVDiamond() const;

  bool IsThereNoti() const { return Count() > 0 || IsOpenForVideo() || OffersDiamonds(); }
  /// Chests that can be opened for nothing.
  std::int32_t Count() const { return news_.chests; }
  /// There is none of them, but one for a video.
  bool IsOpenForVideo() const { return news_.chests == 0 && news_.isChestForVideo; }
  /// For those of today's videos that are left.
  bool OffersDiamonds() const { return news_.diamonds; }

  void ShowChests();

  void OnEnable() override;

 protected:
  void OnWorldSet() override { Update(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  struct News {
    std::int32_t chests = 0;
    bool isChestForVideo = false, diamonds = false;
    bool operator==(const News&) const = default;
  };
  News Look() const;
  /// False when all is as it was.
  bool Update();
  void Refresh();
  void OnDiamonds(Corvane::ShopRvDiamondReward& /*reward*/) { Refresh(); }

  News news_;
};
