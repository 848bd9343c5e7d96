#pragma once
#include "app/life/AUniversalManager.h"

/// The rewards that belong to no world. There are none yet.
class UniversalRewardManager : public AUniversalManager {
 public:
  std::string Key() const override { return "UniversalRewardManager"; }
};
