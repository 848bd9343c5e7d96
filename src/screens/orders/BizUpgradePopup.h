#pragma once
#include "ui/framework/LifeCycleView.h"
#include "ui/framework/popups/Popup.h"

class OrderManager;
namespace Corvane::Idle {
class IParameter;
class Upgradable;
class World;
}  // namespace Corvane::Idle

/// What biz points buy in a world.
class BizUpgradeViewsData : public engine::Object {
  DESCRIBED(BizUpgradeViewsData, engine::Object)

 public:
  explicit BizUpgradeViewsData(Corvane::Idle::World& world) : world_(world) {}

  Corvane::Idle::World* World() const { return &world_; }
  ::OrderManager* OrderManager() const;
  Corvane::Idle::Upgradable* OrderMaxCapUpgrade() const;
  Corvane::Idle::Upgradable* OrderWaitReductionUpgrade() const;
  Corvane::Idle::Upgradable* OrderValueAddUpgrade() const;
  Corvane::Idle::Upgradable* OrderBizPointUpgrade() const;
  Corvane::Idle::Upgradable* OrderFlashSaleDurationUpgrade() const;
  Corvane::Idle::IParameter* OrderFewBizAdd() const;
  Corvane::Idle::IParameter* OrderAverageBizAdd() const;
  Corvane::Idle::IParameter* OrderPlentyBizAdd() const;

  // What orders pay now.
  std::int32_t FewBizPoints() const;
  std::int32_t AverageBizPoints() const;
  std::int32_t PlentyBizPoints() const;

 private:
  Corvane::Idle::World& world_;  // an asset, which lives longer
};

class BizUpgradeViews : public Corvane::LifeCycleView<BizUpgradeViewsData> {
  DESCRIBED(BizUpgradeViews, Corvane::LifeCycleView<BizUpgradeViewsData>)

 protected:
  void Listen(bool listen) override;

 private:
  void OnUpgraded(Corvane::Idle::Upgradable& /*upgradable*/) { TriggerChanged(FlagUpgrade); }
};

/// Sells what makes orders better.
class BizUpgradePopup : public Corvane::Popup {
  DESCRIBED(BizUpgradePopup, Corvane::Popup)

 public:
  engine::Ref<BizUpgradeViews> mainLifecycleView;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override { mainLifecycleView->TearDown(); }
};
