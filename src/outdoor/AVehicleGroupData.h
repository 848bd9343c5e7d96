#pragma once
#include "model/idle/AUpgradedManager.h"
#include "outdoor/NodeTargetType.h"

class IStorageData;
class VehicleParameters;

/// The vehicles of one kind, and how fast they are. Nobody has hired any yet.
class AVehicleGroupData : public AUpgradedManager {
  DESCRIBED(AVehicleGroupData, AUpgradedManager)

 public:
  NodeTargetType targetType{};
  engine::Ref<Corvane::Idle::Upgradable> speedUpgrade;
  engine::Ref<VehicleParameters> parameters;

  virtual int HiredCount() const { return 0; }
  /// What a hired vehicle carries.
  virtual IStorageData* GetData(int /*i*/) const { return nullptr; }
  virtual std::vector<IStorageData*> VehicleDatas() const { return {}; }
  virtual Corvane::Idle::Upgradable* HireCountUpgrade() const { return nullptr; }

  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
};

/// They bring the logs from the forests to the factory.
class ForestTruckGroupData : public AVehicleGroupData {
  DESCRIBED(ForestTruckGroupData, AVehicleGroupData)

 public:
  std::string Key() const override { return "ForestTruckGroupData"; }
};
