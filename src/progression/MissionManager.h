#pragma once
#include "app/life/AWorldManager.h"

/// The missions of a world. There are none yet.
class MissionManager : public AWorldManager {
 public:
  std::string Key() const override { return "MissionManager"; }
};
