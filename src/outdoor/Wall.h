#pragma once
#include <string>

#include "app/assets/AssetSelector.h"
#include "engine/scene/Component.h"

/// Takes the look of the world in which it stands, in the place of the model below it.
class Wall : public engine::Component {
  DESCRIBED(Wall, engine::Component)

 public:
  std::string key;
  AssetSelector wallSelector;

  void UpdateVisual();

  void OnStart() override { UpdateVisual(); }
};
