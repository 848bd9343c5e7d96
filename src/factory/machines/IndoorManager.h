#pragma once
#include <utility>
#include <vector>

#include "app/world/AWorldManager.h"
#include "utility/runtime/EventedPref.h"
#include "utility/runtime/IUpdatee.h"

class AVehicleGroupData;
class MachineChainData;
class MachineData;
class MachineGroupData;
class StackStorageGroupData;

/// The factory of a world. Until its machines run, it pays each second what they would earn.
class IndoorManager : public AWorldManager, public ElbrinExtra::IIntervalUpdatee {
  DESCRIBED(IndoorManager, AWorldManager)

 public:
  engine::Ref<MachineGroupData> preprocessMachineGroup, bundleMachineGroup;
  engine::Ref<StackStorageGroupData> rawStorageGroup, processedStorageGroup, sellableStorageGroup,
      interimStorageGroup;
  std::vector<engine::Ref<MachineChainData>> machineChains;
  std::vector<engine::Ref<AVehicleGroupData>> vehicleGroupDatas;

  /// The most machines that the player of this device has ever had.
  static EventedPrefInt& HistoryMaxMachineUnlockCount();

  std::vector<MachineGroupData*> MachineGroupDatas() const;
  std::vector<MachineGroupData*> AllGroups() const;  // then the chains
  std::vector<StackStorageGroupData*> StorageGroupDatas() const;
  std::vector<MachineData*> AllMachines() const;
  std::vector<MachineData*> MainMachines() const;  // those that make something out of logs
  /// For each machine the highest prestige that its unlock condition asks for.
  std::vector<std::pair<MachineData*, int>> GetMachineUnlockPrestigeNeeded() const;

  std::string Key() const override { return "IndoorManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void DoUpdateInterval(ElbrinExtra::IntervalUpdate& entry) override;

 private:
  std::vector<AWorldManager*> Children() const;
  void UpdateMachineUnlockCountPref();
  double unpaid_ = 0;  // gold, less than one
};
