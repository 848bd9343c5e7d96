#pragma once
#include "engine/scene/Component.h"
#include "model/values/ValueHolder.h"

namespace ElbrinExtra::DataArchitecture {

/// A component that holds a value.
class MonoValue : public ValueHolder<engine::Component> {
  DESCRIBED(MonoValue, engine::Component, IDataHolder)
};

template <class T> class MonoValueOf : public ValueHolderOf<MonoValue, T> {
  DESCRIBED_TEMPLATE(MonoValueOf, ValueHolderOf<MonoValue, T>) {
    type.template Field<&MonoValueOf::onValue>("onValue");
  }

 public:
  engine::WiredEvent<T> onValue;

 protected:
  void InvokeValueChanged() override { onValue(this->Value()); }
};

class MonoBool : public NumberHolder<MonoValueOf<bool>> {
  DESCRIBED(MonoBool, MonoValueOf<bool>)
 public:
  void Toggle() { SetValue(!Value()); }
};
class MonoInt : public NumberHolder<MonoValueOf<std::int32_t>> {
  DESCRIBED(MonoInt, MonoValueOf<std::int32_t>)
};
class MonoFloat : public NumberHolder<MonoValueOf<float>> {
  DESCRIBED(MonoFloat, MonoValueOf<float>)
};
class MonoDouble : public NumberHolder<MonoValueOf<double>> {
  DESCRIBED(MonoDouble, MonoValueOf<double>)
};
class MonoColor : public MonoValueOf<engine::Color> {
  DESCRIBED(MonoColor, MonoValueOf<engine::Color>)
};
class MonoString : public MonoValueOf<std::string> {
  DESCRIBED(MonoString, MonoValueOf<std::string>)
};
class MonoVector2 : public MonoValueOf<glm::vec2> {
  DESCRIBED(MonoVector2, MonoValueOf<glm::vec2>)
};
class MonoVector3 : public MonoValueOf<glm::vec3> {
  DESCRIBED(MonoVector3, MonoValueOf<glm::vec3>)
};

}  // namespace ElbrinExtra::DataArchitecture
