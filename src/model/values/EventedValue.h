#pragma once
#include "engine/reflect/Describe.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::DataArchitecture {

/// A value that tells when it is set.
class EventedValue : public virtual IValue, public IEvent {
 public:
  bool checkEquals = false;  // an equal value changes nothing
  engine::Event<> OnValueChanged;

  template <auto Method, class R> EventedValue& AddCallback(R* receiver) {
    OnValueChanged.Add<Method>(receiver);
    return *this;
  }
  engine::Event<>& OnMainEvent() override { return OnValueChanged; }
  void InvokeMainEvent() override { OnValueChanged(); }

  virtual engine::Value GetObjectValue() const = 0;
  /// A value of another type is ignored: a whole number of 64 bits is none of 32.
  virtual void SetObjectValue(const engine::Value& value) = 0;

 protected:
  void TriggerChanged() { OnValueChanged(); }
};

/// `EventedBool active{true}; active.OnValueChanged.Add<&View::Refresh>(this); active.SetValue(false);`
template <class T> class EventedValueOf : public EventedValue, public IValueOf<T> {
  DESCRIBED_TEMPLATE(EventedValueOf) {
    if constexpr (kIsPlain) {
      type.template Field<&EventedValueOf::value_>("value");
      type.template Property<&EventedValueOf::Value, &EventedValueOf::SetValue>("Value");
    }
  }

 public:
  EventedValueOf() = default;
  explicit EventedValueOf(const T& value) : value_(value) {}

  const T& Value() const override { return value_; }
  void SetValue(const T& value) override {
    if (!checkEquals || !Equals(value_, value)) ForceSet(value);
  }
  void ForceSet(const T& value) {
    value_ = value;
    TriggerChanged();
  }
  void SilentSet(const T& value) { value_ = value; }
  operator const T&() const { return value_; }  // NOLINT: it stands for its value

  engine::Value GetObjectValue() const override {
    if constexpr (std::is_constructible_v<engine::Value, const T&>) return value_;
    return {};
  }
  void SetObjectValue(const engine::Value& value) override {
    if constexpr (kIsPlain) {
      if (const T* same = value.As<T>()) SetValue(T(*same));
    } else if (const engine::ValueAccess* access = engine::TypeOf<T>().Access()) {
      T made{};
      if (!value.IsNothing() && access->Write(&made, value)) SetValue(made);
    }
  }

 private:
  static constexpr bool kIsPlain = engine::Value::Holds<T>::value;
  static bool Equals(const T& a, const T& b) { return a == b || (a != a && b != b); }

  T value_{};
};

using EventedBool = EventedValueOf<bool>;
using EventedInt = EventedValueOf<std::int32_t>;
using EventedLong = EventedValueOf<std::int64_t>;
using EventedFloat = EventedValueOf<float>;
using EventedDouble = EventedValueOf<double>;
using EventedString = EventedValueOf<std::string>;

}  // namespace ElbrinExtra::DataArchitecture
