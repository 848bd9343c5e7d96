#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Marks a place of the scene that belongs to a forest.
class ForestNode : public engine::Component {
  DESCRIBED(ForestNode, engine::Component)

 public:
  bool activated = false;
};
