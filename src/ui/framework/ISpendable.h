#pragma once
#include "app/life/Currency.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"

class ICondition;

namespace Corvane {

class CurrencySpending;

/// Something that is bought once, through a CurrencySpending. That takes the money; OnSpent hands over the
/// goods.
class ISpendable {
  DESCRIBED(ISpendable)

 public:
  virtual ~ISpendable() = default;
  /// What it waits for, or null.
  virtual ICondition* Constraint() const { return nullptr; }
  virtual SecuredDouble Cost() const = 0;
  virtual Idle::Currency Currency() const { return Idle::Currency::Gold; }
  virtual void OnSpent() = 0;
  virtual void OnSpendFailed(CurrencySpending& /*view*/, bool /*balanceShort*/) {}
};

}  // namespace Corvane
