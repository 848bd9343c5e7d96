#pragma once
#include "model/idlekit/CurrencyValue.h"

namespace ElbrinExtra::Idle {

/// A balance that tells of itself over the kit's bus: "Idle.Cash" as "Idle.CashChanged" and
/// "Idle.CashDisplayChanged", with the amount.
class AnnouncedCurrency : public CurrencyValue {
 public:
  explicit AnnouncedCurrency(std::string name);

 private:
  void TellValue();
  void TellDisplayValue();
  std::string name_;
};

}  // namespace ElbrinExtra::Idle
