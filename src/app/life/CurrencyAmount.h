#pragma once
#include "app/life/Currency.h"
#include "model/values/SecuredDouble.h"

namespace Corvane::Idle {

struct CurrencyAmount {
  DESCRIBED(CurrencyAmount)
  Idle::Currency currency = Idle::Currency::Gold;
  SecuredDouble amount;
};

}  // namespace Corvane::Idle
