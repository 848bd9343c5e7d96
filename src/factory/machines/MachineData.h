#pragma once
#include <vector>

#include "app/world/IProducer.h"
#include "model/idle/AUpgradedManager.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/IValueTrigger.h"

class IStorageData;
class MachineGroupData;
class MachineParameters;
class ScriptableCondition;
class Supervisor;

/// What a machine costs, can do, and has learned. Machines do not run yet: their numbers are worth what the
/// parameters say.
class MachineData : public AUpgradedManager, public IProducer, public IValueTrigger {
  DESCRIBED(MachineData, AUpgradedManager, IProducer, IValueTrigger)

 public:
  std::string _name;  // a key of the localized texts
  SecuredDouble unlockCost, multiplier = 1;
  bool preUnlocked = false;
  std::int32_t processActionCount = 1;
  float processGoldFactor = 0.1f;
  engine::Ref<PackageMapping> outputPackageMapping;
  engine::Ref<Corvane::Idle::Upgradable> valueMultUpgrade, processDurationUpgrade;
  engine::Ref<ScriptableCondition> unlockCondition;
  engine::Ref<MachineParameters> parameters;
  engine::Ref<Supervisor> preEquipSupervisor;

  std::string DisplayName() const;
  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
  std::vector<IStorageData*> AllStorages() const { return {}; }

  MachineGroupData* Group() const { return group_; }
  void SetGroup(MachineGroupData* group) { group_ = group; }
  bool isUnlocked() const { return isUnlocked_; }
  /// Its group is open as well.
  bool IsActive() const;
  bool Unlockable() const;
  void Unlock(bool unlock);
  engine::Event<> OnUnlockChanged, OnActiveChanged;
  /// Its own state, or that of its group, is another.
  void InvokeActiveChanged();

  std::string Key() const override { return "MachineData"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  double OutputCountMultiplier() const override;
  double SelfProduction() const override;
  double SelfValueMult() const override;
  bool IsProducerAvailable() const override { return IsActive(); }
  PackageMapping* ProductionPackageMapping() const override { return outputPackageMapping.Get(); }

  // What conditions can wait for.
  std::vector<std::string> CategoryNames() const override { return {"Unlocked"}; }
  double GetCategoryValue(int category) const override { return category == 0 && isUnlocked_; }
  std::string GetDescription(int category, double value) const override;

 private:
  void OnUpgraded(Corvane::Idle::Upgradable&) { OnProductionChanged(); }
  void TellParameters();

  MachineGroupData* group_ = nullptr;  // an asset, which lives as long as this one
  bool isUnlocked_ = false;
};
