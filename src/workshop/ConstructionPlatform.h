#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// The wagon on which a building is made, and on which it leaves.
class ConstructionPlatform : public engine::Component {
  DESCRIBED(ConstructionPlatform, engine::Component)

 public:
  engine::Ref<engine::SceneObject> trainConnector;
};
