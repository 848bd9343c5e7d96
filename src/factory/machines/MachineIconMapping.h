#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"

namespace engine {
class Sprite;
}

struct MachineIconMapping {
  /// The pictures of a machine, one for each stage of its evolution.
  struct LevelIcons {
    DESCRIBED(LevelIcons)

    std::vector<engine::Ref<engine::Sprite>> levelIcons;  // not shown, as the other sprites here
    std::vector<AssetSelector> levelIconsSelector;
    std::vector<engine::Ref<engine::Sprite>> levelIconsBig;
    std::vector<AssetSelector> levelIconsBigSelector;
  };
};
