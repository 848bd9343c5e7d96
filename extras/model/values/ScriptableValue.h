#pragma once
#include "engine/content/Asset.h"
#include "model/values/ValueHolder.h"

namespace ElbrinExtra::DataArchitecture {

/// An asset that holds a value: one for everybody who refers to it.
class ScriptableValue : public ValueHolder<engine::Asset> {
  DESCRIBED(ScriptableValue, engine::Asset, IDataHolder)
};

template <class T> using ScriptableValueOf = ValueHolderOf<ScriptableValue, T>;

class ScriptableBool : public NumberHolder<ScriptableValueOf<bool>> {
  DESCRIBED(ScriptableBool, ScriptableValueOf<bool>)
};
class ScriptableInt : public NumberHolder<ScriptableValueOf<std::int32_t>> {
  DESCRIBED(ScriptableInt, ScriptableValueOf<std::int32_t>)
};
class ScriptableFloat : public NumberHolder<ScriptableValueOf<float>> {
  DESCRIBED(ScriptableFloat, ScriptableValueOf<float>)
};
class ScriptableDouble : public NumberHolder<ScriptableValueOf<double>> {
  DESCRIBED(ScriptableDouble, ScriptableValueOf<double>)
};
class ScriptableColor : public ScriptableValueOf<engine::Color> {
  DESCRIBED(ScriptableColor, ScriptableValueOf<engine::Color>)
};
class ScriptableString : public ScriptableValueOf<std::string> {
  DESCRIBED(ScriptableString, ScriptableValueOf<std::string>)
};
class ScriptableVelmarObject : public ScriptableValueOf<engine::Ref<engine::Object>> {
  DESCRIBED(ScriptableVelmarObject, ScriptableValueOf<engine::Ref<engine::Object>>)
};
class ScriptableVector2 : public ScriptableValueOf<glm::vec2> {
  DESCRIBED(ScriptableVector2, ScriptableValueOf<glm::vec2>)
};
class ScriptableVector3 : public ScriptableValueOf<glm::vec3> {
  DESCRIBED(ScriptableVector3, ScriptableValueOf<glm::vec3>)
};

}  // namespace ElbrinExtra::DataArchitecture
