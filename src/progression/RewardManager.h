#pragma once
#include "app/life/AWorldManager.h"
#include "model/values/EventedValue.h"
#include "progression/Chest.h"

/// The chests and gifts of a world.
class RewardManager : public AWorldManager {
 public:
  engine::Ref<Chest> freeChest, bizChest, wsChest, goldenChest;
  ElbrinExtra::DataArchitecture::EventedInt RemainingRVLogs;  // deliveries of logs still to come

  std::string Key() const override { return "RewardManager"; }
};
