#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"

struct MachineIconMapping {
  /// The pictures of a machine, one for each stage of its evolution.
  struct LevelIcons {
    DESCRIBED(LevelIcons)

    std::vector<AssetSelector> levelIconsSelector, levelIconsBigSelector;
  };
};
