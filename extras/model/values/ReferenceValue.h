#pragma once
#include "model/values/ScriptableValue.h"

namespace ElbrinExtra::DataArchitecture {

/// A value that a designer writes in place, or takes from an asset that holds one.
struct ReferenceValue {
  DESCRIBED(ReferenceValue)
  bool useConstant = false;
};

template <class T, class K> struct ReferenceValueOf : ReferenceValue {
  DESCRIBED_TEMPLATE(ReferenceValueOf, ReferenceValue) {
    type.template Field<&ReferenceValueOf::constant>("constant");
    type.template Field<&ReferenceValueOf::reference>("reference");
  }

  T constant{};
  engine::Ref<K> reference;

  /// The default of its type when there is neither.
  T Value() const { return useConstant ? constant : reference ? reference->Value() : T{}; }
};

using ReferenceInt = ReferenceValueOf<std::int32_t, ScriptableInt>;
using ReferenceFloat = ReferenceValueOf<float, ScriptableFloat>;
using ReferenceDouble = ReferenceValueOf<double, ScriptableDouble>;
using ReferenceString = ReferenceValueOf<std::string, ScriptableString>;
using ReferenceColor = ReferenceValueOf<engine::Color, ScriptableColor>;
using ReferenceObject = ReferenceValueOf<engine::Ref<engine::Object>, ScriptableVelmarObject>;
using ReferenceVector2 = ReferenceValueOf<glm::vec2, ScriptableVector2>;
using ReferenceVector3 = ReferenceValueOf<glm::vec3, ScriptableVector3>;

}  // namespace ElbrinExtra::DataArchitecture
