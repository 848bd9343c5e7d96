#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class ForestData;
class ShopSheet;
namespace engine {
class Sprite;
}

/// A plain sheet that sells the next forest of the current world, and hires those who work in them.
class ForestShop : public engine::Component {
  DESCRIBED(ForestShop, engine::Component)

 public:
  engine::Ref<ShopSheet> sheet;
  engine::Ref<engine::Sprite> offerIcon;

  /// Call it whenever the sheet comes into view.
  void Refresh();

 private:
  engine::Ref<ForestData> next_;  // the forest that is for sale
};
