#pragma once
#include "screens/common/AUINotification.h"
#include "ui/framework/popups/Popup.h"

class ChestView;
class FreeChestView;
class RvDiamondView;
class ShopConfig;
namespace Corvane {
class SubViewList;
}

/// The chests of the current world, diamonds for videos, and what diamonds buy.
class ChestsPopup : public Corvane::Popup {
  DESCRIBED(ChestsPopup, Corvane::Popup)

 public:
  engine::Ref<ShopConfig> shop;
  engine::Ref<FreeChestView> freeChest;
  engine::Ref<ChestView> goldenChest, bizChest;
  engine::Ref<ChestView> workshopChest;  // shown once there is a workshop
  engine::Ref<RvDiamondView> diamonds;
  engine::Ref<Corvane::SubViewList> bizPoints, timeTravels;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;
};

/// The badge of the chests: how many can be opened without diamonds.
class ChestNotification : public AUINotification {
  DESCRIBED(ChestNotification, AUINotification)

 public:
  bool HasChests() const;
  std::int32_t Count() const { return count_; }
  bool ShowNoti() const { return count_ > 0; }

  void OnEnable() override;

 protected:
  void OnWorldSet() override { Refresh(); }

 private:
  void Refresh();
  std::int32_t count_ = 0;
};
