#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Takes finished buildings away.
class ConstructionTrain : public engine::Component {
  DESCRIBED(ConstructionTrain, engine::Component)
};
