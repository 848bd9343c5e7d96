#pragma once
#include "screens/common/Refusal.h"
#include "ui/framework/ISpendable.h"
#include "ui/framework/LifeCycleView.h"

namespace Corvane {

namespace Idle {
class World;
}

/// Sells something that is bought once, for the money of the current world. Its button calls TrySpend.
class CurrencySpending : public LifeCycleView<ISpendable>, public IPriced {
  DESCRIBED(CurrencySpending, LifeCycleView<ISpendable>)

 public:
  bool ignoreAnalytics = false;
  std::string analyticsContext, analyticsItem;  // where the money is spent, and on what

  Idle::World* World() const;
  /// Throws when the price is in no currency.
  SecuredDouble Balance() const;
  bool Constrained() const;
  std::string ConstraintText() const;
  bool CanSpend() const;
  std::string WhyNot() const override;

  void TrySpend();

 protected:
  void Listen(bool listen) override;

 private:
  ICondition* Constraint() const { return Data() ? Data()->Constraint() : nullptr; }
  void OnWorldChanged(Idle::World& world, std::int32_t what);
  void OnConstraintChanged(ICondition& /*constraint*/) { TriggerChanged(FlagUpgrade); }

  engine::Ref<Idle::World> world_;  // to which it listens
};

}  // namespace Corvane
