#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class MachineData;
class ShopSheet;
namespace Corvane::Idle {
class Upgradable;
}
namespace engine {
class Sprite;
}

/// A plain sheet that sells the next machines of the current world, and makes the factory better.
class FactoryShop : public engine::Component {
  DESCRIBED(FactoryShop, engine::Component)

 public:
  engine::Ref<ShopSheet> sheet;
  engine::Ref<engine::Sprite> offerIcon;                            // for machines that have none
  std::int32_t offers = 2;                                          // at most so many machines, the cheapest
  std::vector<engine::Ref<Corvane::Idle::Upgradable>> upgradables;  // beside those of the forklifts

  /// Call it whenever the sheet comes into view.
  void Refresh();

 private:
  std::vector<engine::Ref<MachineData>> forSale_;
};
