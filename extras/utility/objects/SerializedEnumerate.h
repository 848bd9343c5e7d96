#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Keeps a reference to a scene object, and does nothing with it.
class SerializedEnumerate : public engine::Component {
  DESCRIBED(SerializedEnumerate, engine::Component)

 public:
  engine::Ref<engine::SceneObject> object;
};
