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

  bool IsThereNoti() const { return Count() > 0 || OffersDiamonds(); }
  /// Chests that can be opened for nothing.
  std::int32_t Count() const { return count_; }
  /// For those of today's videos that are left.
  bool OffersDiamonds() const { return offersDiamonds_; }

  void ShowChests();

  void OnEnable() override;

 protected:
  void OnWorldSet() override { Update(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  std::int32_t CountNow() const;
  /// False when all is as it was.
  bool Update();
  void Refresh();
  void OnDiamonds(Corvane::ShopRvDiamondReward& /*reward*/) { Refresh(); }

  std::int32_t count_ = 0;
  bool offersDiamonds_ = false;
};
