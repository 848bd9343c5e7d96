#pragma once
#include "model/values/MonoValue.h"

namespace ElbrinExtra::DataArchitecture {

/// Holds any engine object, such as the button at which a hint should point.
class MonoVelmarObject : public MonoValueOf<engine::Ref<engine::Object>> {
  DESCRIBED(MonoVelmarObject, MonoValueOf<engine::Ref<engine::Object>>)
};

}  // namespace ElbrinExtra::DataArchitecture
