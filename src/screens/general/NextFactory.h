#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

/// Says what is being built while the player waits for a new factory.
class NextFactory : public engine::Component {
  DESCRIBED(NextFactory, engine::Component)

 public:
  engine::Ref<engine::Text> title, description;

  void OnEnable() override;
};
