#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Gives every renderer on the object and below it the same shadow settings.
class ObjectTools : public engine::Component {
  DESCRIBED(ObjectTools, engine::Component)
 public:
  bool castShadow = false, receiveShadow = false;
  void Apply();
};

}  // namespace ElbrinExtra
