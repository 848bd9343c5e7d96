#pragma once
#include <optional>

#include "model/values/MonoValue.h"
#include "model/values/ScriptableValue.h"

namespace ElbrinExtra::DataArchitecture {

/// A number that a designer writes in place, or takes from whatever offers numbers. Its owner calls Setup
/// before the first read, and CleanUp at the end.
class ValueWrapper : public engine::Object, public IEvent {
  DESCRIBED(ValueWrapper, engine::Object)

 public:
  double constant = 0;

  engine::Event<> OnValueChanged;
  engine::Event<>& OnMainEvent() override { return OnValueChanged; }
  void InvokeMainEvent() override { OnValueChanged(); }

  virtual double Value() const { return constant; }
  virtual void Setup() {}
  virtual void CleanUp() {}
};

/// T is an engine object that offers numbers.
template <class T> class ValueWrapperOf : public ValueWrapper {
  DESCRIBED_TEMPLATE(ValueWrapperOf, ValueWrapper) {
    type.template Field<&ValueWrapperOf::useConstant>("useConstant");
    type.template Field<&ValueWrapperOf::data>("data");
    type.template Field<&ValueWrapperOf::index>("index");
  }

 public:
  bool useConstant = false;
  engine::Ref<T> data;
  std::int32_t index = 0;  // which of its numbers

  /// 0 when nobody gives it.
  double Value() const override {
    if (useConstant) return constant;
    if (!cached_ && data) cached_ = data->GetGivingValue(index);
    return cached_.value_or(0);
  }
  void Setup() override {
    cached_.reset();
    if (data) data->OnGivingValueChanged.template Set<&ValueWrapperOf::OnDataChanged>(this);
  }
  void CleanUp() override {
    if (data) data->OnGivingValueChanged.template Remove<&ValueWrapperOf::OnDataChanged>(this);
  }

 private:
  void OnDataChanged(std::int32_t changed) {
    if (changed != index) return;
    cached_.reset();
    if (!useConstant) OnValueChanged();
  }

  mutable std::optional<double> cached_;
};

using MonoBoolValueWrapper = ValueWrapperOf<MonoBool>;
using MonoIntValueWrapper = ValueWrapperOf<MonoInt>;
using MonoFloatValueWrapper = ValueWrapperOf<MonoFloat>;
using MonoDoubleValueWrapper = ValueWrapperOf<MonoDouble>;
using ScriptableBoolValueWrapper = ValueWrapperOf<ScriptableBool>;
using ScriptableIntValueWrapper = ValueWrapperOf<ScriptableInt>;
using ScriptableFloatValueWrapper = ValueWrapperOf<ScriptableFloat>;
using ScriptableDoubleValueWrapper = ValueWrapperOf<ScriptableDouble>;

}  // namespace ElbrinExtra::DataArchitecture
