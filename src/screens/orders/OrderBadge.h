#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

/// Says at the tab how many orders of the current world wait for the player.
class OrderBadge : public engine::Component {
  DESCRIBED(OrderBadge, engine::Component)

 public:
  engine::Ref<engine::Text> count;  // its dot is only there if any do

  void OnFrame() override;
};
