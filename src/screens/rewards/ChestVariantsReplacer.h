#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/SceneObject.h"

/// Puts up the chests of the current world, and others after a change of worlds.
class ChestVariantsReplacer : public engine::Component {
  DESCRIBED(ChestVariantsReplacer, engine::Component)

 public:
  struct Variant {
    DESCRIBED(Variant)
    engine::Ref<engine::SceneObject> target;  // the chest is all that stands in it
    AssetSelector chest;
  };
  std::vector<Variant> variants;
  engine::WiredEvent<> onReplaced;

  void OnWake() override;
  void OnEnable() override;
  void OnDestroy() override;

 private:
  void OnWorldSwitched();
  bool replaced_ = false;
};
