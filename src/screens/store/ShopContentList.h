#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

class WorldShop;
namespace Corvane::Idle {
class World;
}

/// Puts up the shelves of a world.
class ShopContentList : public engine::Component {
  DESCRIBED(ShopContentList, engine::Component)

 public:
  bool autoWorld = true;                       // the current world, each time it is enabled
  engine::Ref<engine::SceneObject> spawnRoot;  // where they stand; its own object, if there is none

  Corvane::Idle::World* World() const { return world_.Get(); }
  WorldShop* LastWorldShop() const { return lastWorldShop_.Get(); }
  void SetWorld(Corvane::Idle::World* world);

  void OnEnable() override;

 private:
  void Respawn();

  engine::Ref<Corvane::Idle::World> world_;
  engine::Ref<WorldShop> lastWorldShop_;
};
