#pragma once
#include "engine/reflect/Describe.h"
#include "model/values/IDataHolder.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::DataArchitecture {

/// What a component or an asset needs to hold a value. Every write tells, also that of an equal value: first
/// code, then those that follow its data, then what files have wired.
template <class Base>
class ValueHolder : public Base, public virtual IValue, public IEvent, public IDataHolder {
 public:
  engine::Event<> OnValueChanged;
  engine::WiredEvent<> OnAfterValueChanged;

  engine::Event<>& OnMainEvent() override { return OnValueChanged; }
  void InvokeMainEvent() override {
    OnValueChanged();
    IDataHolderUtils::InvokeDataChangedAll(*this);
    InvokeValueChanged();
    OnAfterValueChanged();
  }
  const std::vector<std::string>& DataChannelLabels() const override {
    static const std::vector<std::string> labels{"Value"};
    return labels;
  }

  virtual engine::Value GetObjectValue() const = 0;
  /// A value of another type is ignored.
  virtual void SetObjectValue(const engine::Value& value) = 0;

 protected:
  virtual void InvokeValueChanged() {}  // to calls that get the value
};

/// A holder of a T.
template <class Holder, class T> class ValueHolderOf : public Holder, public IValueOf<T> {
  DESCRIBED_TEMPLATE(ValueHolderOf, Holder) {
    type.template Field<&ValueHolderOf::value_>("value");
    type.template Property<&ValueHolderOf::Value, &ValueHolderOf::SetValue>("Value");
  }

 public:
  const T& Value() const override { return value_; }
  void SetValue(const T& value) override { Store(value); }
  engine::Value GetObjectValue() const override { return Value(); }
  void SetObjectValue(const engine::Value& value) override {
    const T* same = value.As<T>();
    if (same && !value.IsNothing()) SetValue(T(*same));
  }

 protected:
  void Store(const T& value) {
    value_ = value;
    this->InvokeMainEvent();
  }

 private:
  T value_{};
};

/// What holds a number or a truth also offers it as a number.
template <class Holder> class NumberHolder : public Holder, public IValuesGiver {
 public:
  std::vector<std::string> GivingLabels() const override { return this->DataChannelLabels(); }
  double GetGivingValue(std::int32_t) const override { return static_cast<double>(this->Value()); }
  void InvokeMainEvent() override {
    OnGivingValueChanged(0);
    Holder::InvokeMainEvent();
  }
};

}  // namespace ElbrinExtra::DataArchitecture
