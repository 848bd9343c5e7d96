#pragma once
#include "app/world/AWorldManager.h"

/// The missions of a world. There are none yet.
class MissionManager : public AWorldManager {
 public:
  std::string Key() const override { return "MissionManager"; }
};
