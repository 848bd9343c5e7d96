#pragma once
#include "utility/triggers/AGrouper.h"

namespace ElbrinExtra {

class NumberGrouper;

/// A number of which its NumberGrouper makes one together with others.
class NumberGroupee : public AGroupee {
  DESCRIBED(NumberGroupee, AGroupee)

 public:
  double Value() const { return value_; }
  void SetValue(double value);
  engine::Value AValue() const override { return Value(); }
  /// The nearest one above, or on the same object.
  NumberGrouper* Group();

 private:
  float value_ = 0;
  engine::Ref<NumberGrouper> numberGroup_;
};

/// Adds or multiplies the numbers of its groupees.
class NumberGrouper : public AGrouper {
  DESCRIBED(NumberGrouper, AGrouper)

 public:
  enum class Aggregation : std::int32_t { Sum = 0, Product = 1 };
  friend DESCRIBED_ENUM(Aggregation, Sum, Product);

  struct ConfigNumber {
    DESCRIBED(ConfigNumber)
    Aggregation aggregation = Aggregation::Sum;
    float seedValue = 0;  // with which it begins
    bool triggerValueEvents = true;
    DoubleEvent onValueChanged_Double;
    FloatEvent onValueChanged_Float;
    LongEvent onValueChanged_Long;  // cut toward zero, as the next
    IntEvent onValueChanged_Int;
  };
  ConfigNumber numberConfig;

  const ConfigNumber& NumberConfig() const { return numberConfig; }
  std::vector<NumberGroupee*> Children() const;
  std::vector<NumberGroupee*> RelatedChildren() const { return Children(); }
  double GroupValue() const;
  engine::Value GenericGroupValue() const override { return GroupValue(); }

 protected:
  bool Suits(const AGroupee& child) const override;
  void InvokeChanged() override;
};

}  // namespace ElbrinExtra
