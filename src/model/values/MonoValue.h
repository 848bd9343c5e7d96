#pragma once
#include "engine/reflect/Describe.h"
#include "model/values/IDataHolder.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::DataArchitecture {

/// A value on a scene object. It tells whenever it is set, also to the same: first to code, then to those who
/// follow its data, then to what files have wired.
class MonoValue : public engine::Component, public virtual IValue, public IEvent, public IDataHolder {
  DESCRIBED(MonoValue, engine::Component, IDataHolder)

 public:
  engine::Event<> OnValueChanged;
  engine::WiredEvent<> OnAfterValueChanged;

  engine::Event<>& OnMainEvent() override { return OnValueChanged; }
  void InvokeMainEvent() override;
  const std::vector<std::string>& DataChannelLabels() const override;

  virtual engine::Value GetObjectValue() const = 0;
  /// A value of another type is ignored.
  virtual void SetObjectValue(const engine::Value& value) = 0;

 protected:
  virtual void InvokeValueChanged() = 0;  // raises the event that brings the value along
};

template <class T> class MonoValueOf : public MonoValue, public IValueOf<T> {
  DESCRIBED_TEMPLATE(MonoValueOf, MonoValue) {
    type.template Field<&MonoValueOf::value_>("value");
    type.template Field<&MonoValueOf::onValue>("onValue");
    type.template Property<&MonoValueOf::Value, &MonoValueOf::SetValue>("Value");
  }

 public:
  engine::WiredEvent<T> onValue;

  const T& Value() const override { return value_; }
  void SetValue(const T& value) override {
    value_ = value;
    InvokeMainEvent();
  }
  engine::Value GetObjectValue() const override { return Value(); }
  void SetObjectValue(const engine::Value& value) override {
    if (const T* same = value.As<T>()) SetValue(T(*same));
  }

 protected:
  void InvokeValueChanged() override { onValue(Value()); }

  T value_{};
};

}  // namespace ElbrinExtra::DataArchitecture
