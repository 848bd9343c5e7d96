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

  /// The free chest can be opened or lies in stock, or there are diamonds for videos.
  bool IsThereNoti() const { return news_.freeChest || news_.diamonds; }
  /// Chests that can be opened for nothing.
  std::int32_t Count() const { return news_.chests; }
  /// There is none of them, but one for a video.
  bool IsOpenForVideo() const { return news_.chests == 0 && news_.isChestForVideo; }

  void ShowChests();

  void OnEnable() override;

 protected:
  void OnWorldSet() override { Update(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  struct News {
    std::int32_t chests = 0;
    bool isChestForVideo = false, freeChest = false, diamonds = false;
    bool operator==(const News&) const = default;
  };
  News Look() const;
  /// False when all is as it was.
  bool Update();
  void Refresh();
  void OnDiamonds(Corvane::ShopRvDiamondReward& /*reward*/) { Refresh(); }

  News news_;
};
