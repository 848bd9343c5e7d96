#pragma once
#include "engine/object/Static.h"

/// The tuning of the whole game.
class GameConfig {
 public:
  static GameConfig& Instance() { return engine::Static<GameConfig>(); }
  bool LoadCloudSave() const { return loadCloudSave; }

  bool loadCloudSave = false;
};
