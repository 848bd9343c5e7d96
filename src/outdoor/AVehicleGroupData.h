#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class IStorageData;
namespace Corvane::Idle {
class Upgradable;
}

/// The vehicles of one kind. Nobody has hired any yet.
class AVehicleGroupData : public AWorldManager {
 public:
  std::string Key() const override { return "AVehicleGroupData"; }
  virtual int HiredCount() const { return 0; }
  /// What a hired vehicle carries.
  virtual IStorageData* GetData(int /*i*/) const { return nullptr; }
  virtual std::vector<IStorageData*> VehicleDatas() const { return {}; }
  virtual Corvane::Idle::Upgradable* HireCountUpgrade() const { return nullptr; }
};
