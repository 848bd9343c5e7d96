#pragma once
#include "screens/common/AUINotification.h"

class FreeChest;
class RewardManager;
namespace Corvane {
class ShopRvDiamondReward;
}

/// The badge of the shop: something in it is free.
class ShoppingButtonNoti : public AUINotification {
  DESCRIBED(ShoppingButtonNoti, AUINotification)

 public:
  // Null without a world, or in one without them.
  ::RewardManager* RewardManager() const;
  ::FreeChest* FreeChest() const;
  Corvane::ShopRvDiamondReward* RVDiamond() const;

  bool IsThereNoti() const { return Count() > 0; }
  /// Chests that can be opened for nothing, and one more for the diamonds of today's videos.
  std::int32_t Count() const { return count_; }

  void ShowChests();

  void OnEnable() override;

 protected:
  void OnWorldSet() override { count_ = CountNow(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  std::int32_t CountNow() const;
  void Refresh();
  void OnDiamonds(Corvane::ShopRvDiamondReward& /*reward*/) { Refresh(); }

  std::int32_t count_ = 0;
};
