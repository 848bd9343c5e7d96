#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "app/world/AParentManager.h"
#include "ui/framework/sheets/ISheetData.h"
#include "utility/core/OrderedMap.h"
#include "utility/runtime/EventedPref.h"

class AVehicleGroupData;
class BundlePackageData;
class ICondition;
class IndoorParameters;
class IPackageData;
class IStorageData;
class MachineChainData;
class MachineData;
class MachineGroupData;
class PackageMapping;
class ScriptableCondition;
class StackStorageGroupData;
class StorageSupervisor;
class VehicleSupervisor;

/// The factory of a world: its machines, storages and vehicles, which it drives through their lives.
class IndoorManager : public AParentManager, public Corvane::ISheetDataProvider {
  DESCRIBED(IndoorManager, AParentManager, Corvane::ISheetDataProvider)

 public:
  // ---- authored
  engine::Ref<MachineGroupData> preprocessMachineGroup, bundleMachineGroup;
  engine::Ref<StackStorageGroupData> rawStorageGroup, processedStorageGroup, sellableStorageGroup,
      interimStorageGroup;
  std::vector<engine::Ref<MachineChainData>> machineChains;
  std::vector<engine::Ref<AVehicleGroupData>> vehicleGroupDatas;
  engine::Ref<IndoorParameters> parameters;

  /// The most machines that the player of this device has ever had at once.
  static EventedPrefInt& HistoryMaxMachineUnlockCount();

  MachineGroupData* PreprocessMachineGroup() const { return preprocessMachineGroup.Get(); }
  MachineGroupData* BundleMachineGroup() const { return bundleMachineGroup.Get(); }
  StackStorageGroupData* RawStorageGroup() const { return rawStorageGroup.Get(); }
  StackStorageGroupData* ProcessedStorageGroup() const { return processedStorageGroup.Get(); }
  StackStorageGroupData* SellableStorageGroup() const { return sellableStorageGroup.Get(); }
  StackStorageGroupData* InterimStorageGroup() const { return interimStorageGroup.Get(); }
  const std::vector<engine::Ref<MachineChainData>>& MachineChainDatas() const { return machineChains; }
  const std::vector<engine::Ref<AVehicleGroupData>>& VehicleGroupDatas() const { return vehicleGroupDatas; }
  std::vector<MachineGroupData*> MachineGroupDatas() const;
  std::vector<MachineGroupData*> AllGroups() const;  // then the chains
  std::vector<StackStorageGroupData*> StorageGroupDatas() const;
  std::vector<MachineData*> AllMachines() const;
  std::vector<MachineData*> MainMachines() const;  // those that make something out of logs
  IndoorParameters* Parameters() const { return parameters.Get(); }

  // ---- selling
  /// Who looks after the goods for sale, or null.
  StorageSupervisor* SellableStorageSupervisor() const;
  /// Who looks after the forklifts that load them, or null.
  VehicleSupervisor* SellingForkliftSupervisor() const;
  /// Bundles on a truck. Whoever loads and sells them keeps the list.
  std::vector<std::shared_ptr<BundlePackageData>>& UnsoldBundles() { return unsoldBundles_; }
  /// Whether a chain makes such goods.
  bool HasProduction(const PackageMapping& mapping) const;
  /// All that a sale can count on, in the order in which it gets there.
  std::vector<IStorageData*> GetIStoragesInSellingSequence() const;
  std::vector<std::shared_ptr<IPackageData>> GetPackagesInSellingSequence() const;

  // ---- what stands before a machine. Those that wait for each other in a circle are in neither map.
  /// Its own condition, then those of the machines that it names.
  using Conditions = OrderedMap<MachineData*, std::vector<ScriptableCondition*>>;
  Conditions GetCombinedMachineUnlockConditions() const;
  /// The highest prestige that these ask for.
  std::vector<std::pair<MachineData*, int>> GetMachineUnlockPrestigeNeeded() const;

  /// Of its vehicles.
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  std::string Key() const override { return "IndoorManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void Check(const engine::ContentCheck& check) const override;

 private:
  std::vector<AWorldManager*> Children() const override;
  Corvane::Idle::Parameters* ParameterSet() const override;
  std::vector<MachineData*> ChainMachines() const;
  std::vector<MachineData*> Peelers() const;
  void ListenToConditions(bool listen);
  void OnConditionChanged(ICondition&) { SetupChainSheetNavigation(); }
  void RegisterEarlierMachines();
  void SetupMachineRequirements();
  void SetupSheetNavigations();
  void SetupChainSheetNavigation();
  void ReturnUnsoldBundles();
  void UpdateMachineUnlockCountPref();

  std::vector<std::shared_ptr<BundlePackageData>> unsoldBundles_;
};
