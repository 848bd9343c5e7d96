#pragma once
#include "services/store_analytics/ShopConfig.h"
#include "ui/framework/LifeCycleView.h"

namespace engine {
class Sprite;
}
namespace Corvane {
class CurrencySpending;
namespace Idle {
class World;
}
}  // namespace Corvane

/// Sells biz points.
class DiamondForBizPointView : public Corvane::LifeCycleView<ShopConfig::Item> {
  DESCRIBED(DiamondForBizPointView, Corvane::LifeCycleView<ShopConfig::Item>)

 public:
  engine::Ref<Corvane::CurrencySpending> currencySpending;

  Corvane::Idle::World* World() const { return world_.Get(); }
  SecuredDouble Bonus() const { return Data() ? Data()->bonus : SecuredDouble(0); }
  engine::Sprite* Picture() const;

  class SpendHandler;  // what its payment control sells

 protected:
  void Listen(bool listen) override;

 private:
  void OnSpent();
  void OnSpendFailed();

  engine::Ref<Corvane::Idle::World> world_;
};
