#pragma once
#include <string>

#include "engine/object/Event.h"
#include "ui/framework/ValueOperator.h"

class IValueTrigger;

/// One comparison: a category of a trigger with a number. It listens between Setup and TearDown.
class ValueCondition : public engine::Object {
  DESCRIBED(ValueCondition, engine::Object)

 public:
  engine::Ref<engine::Object> target;  // should be an IValueTrigger
  int category = 0;
  ValueOperator value;

  /// The category has another value; `Meets` tells what that means.
  engine::Event<ValueCondition&> Changed;

  ValueCondition() = default;
  ValueCondition(engine::Object* target, int category, ValueOperator value)
      : target(target), category(category), value(value) {}

  // What is authored, for those who only read it.
  int Category() const { return category; }
  const ValueOperator& ValueOp() const { return value; }
  ValueOperator::Operator Operator() const { return value.op; }
  double Value() const { return value.value; }
  engine::Object* InstantTarget() const { return target.Get(); }

  void Setup();
  void TearDown();
  /// Its target is a trigger. Without a valid one it never meets, and never tells of a change.
  bool Valid() const { return valid_ && trigger_; }
  IValueTrigger* Target() const { return trigger_.Get(); }
  double CurrentValue() const;
  bool Meets() const { return Valid() && value.Meets(CurrentValue()); }
  bool Meets(int changedCategory, double v) const { return changedCategory == category && value.Meets(v); }
  bool NoneOrMeets() const { return !Valid() || Meets(); }

  template <auto Method, class R> void Listen(R* listener, bool listen) {
    if (!Valid()) return;
    listen ? Changed.Add<Method>(listener) : Changed.Remove<Method>(listener);
  }

  /// The same comparison.
  bool operator==(const ValueCondition& other) const {
    return target == other.target && category == other.category && value == other.value;
  }

  std::string Description() const;
  std::string ToString() const override;

 private:
  void OnValueChanged(int changedCategory, double newValue);

  engine::Ref<IValueTrigger> trigger_;
  bool valid_ = false;
};
