#pragma once
#include <string>

#include "utility/core/ComparisonOperator.h"
#include "utility/triggers/AValueTrigger.h"

namespace ElbrinExtra {

class BoolTrigger : public AValueTrigger_Single<bool> {
  DESCRIBED(BoolTrigger, AValueTrigger_Single<bool>)
};
class IntTrigger : public AValueTrigger_Single<std::int32_t> {
  DESCRIBED(IntTrigger, AValueTrigger_Single<std::int32_t>)
};
class FloatTrigger : public AValueTrigger_Single<float> {
  DESCRIBED(FloatTrigger, AValueTrigger_Single<float>)
};
class StringTrigger : public AValueTrigger_Single<std::string> {
  DESCRIBED(StringTrigger, AValueTrigger_Single<std::string>)
};

/// `comparison: Greater, compareAgainst: 5` is met by 6.
class NumberCompareTrigger : public AValueTriggerOf<double> {
  DESCRIBED(NumberCompareTrigger, AValueTriggerOf<double>)

 public:
  ComparisonOperator comparison{};
  double compareAgainst = 0;

 protected:
  bool CheckMeet(const double& value) const override {
    return ComparisionOperatorUtils::IsTrue(comparison, value, compareAgainst);
  }
};

}  // namespace ElbrinExtra
