#pragma once
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "factory/logistics/IMachine.h"
#include "factory/machines/IndoorSub.h"
#include "ui/framework/IDataProvider.h"
#include "ui/framework/sheets/ISheetData.h"

class AStorage;
class ICondition;
class IPackage;
class MachineData;
class MachineGenerations;
class MachineProcessingRewardGiver;
class MachineProcessor;
class Supervisor;
namespace Corvane::Idle {
class Upgradable;
}
namespace Zumo::AssetManager {
class AssetEntry;
}

/// A machine in the scene: it binds its storages, its processor and its works to its model, and changes the
/// works whenever the model evolves.
class Machine : public IndoorSub,
                public Corvane::IDataProvider,
                public Corvane::ISheetDataProvider,
                public IMachine {
  DESCRIBED(Machine, engine::Component, Corvane::IDataProvider, Corvane::ISheetDataProvider)

 public:
  engine::Ref<AStorage> src, dst;

  void Setup(::MachineData* data);
  /// Where it takes its packages from, in place of its own storage.
  void SetSrcStorage(IStorage* storage);
  ::MachineData* MachineData() const { return data_.Get(); }
  const IMachineData* Data() const override;
  IStorage* Src() const override;
  IStorage* Dst() const override;
  MachineGenerations* Generations() const;
  engine::Event<> OnEvolveSuccess;

  const engine::Type* GetDataType() const override { return &engine::TypeOf<Machine>(); }
  engine::Value GetData() const override;
  const std::vector<std::string>& BindingFilters() const override;

  std::shared_ptr<Corvane::ISheetData> SheetData() override;

  void OnWorldShutdown() override;
  void OnFrame() override;
  void OnDisable() override { awaitsShow_ = true; }

 private:
  void Listen(bool listen);
  void SetupMachineData(::MachineData* data);
  void SetupGenerations();
  void ToggleStorages(bool visible);
  void StopWorks();
  void RefreshActive();
  bool UpdateEvolveGeneration();
  void StartCurrentGen();
  void AwaitGeneration(std::int32_t index);

  void OnEvolve();
  void OnGenerationLoaded(Zumo::AssetManager::AssetEntry* entry, bool isLoaded);
  void OnProcessDurationChanged(Corvane::Idle::Upgradable& upgradable);
  void OnPackageOutput(IPackage& package);
  void OnConditionChanged(ICondition& condition);
  void OnUnlockChanged();
  void OnSupervisorChanged(::Supervisor* supervisor);

  engine::Ref<::MachineData> data_;
  engine::Ref<MachineProcessor> processor_;
  engine::Ref<MachineProcessingRewardGiver> rewardGiver_;
  engine::Ref<Zumo::AssetManager::AssetEntry> awaited_;
  mutable engine::Ref<MachineGenerations> generations_;
  bool isActive_ = false;      // as it was last seen
  bool awaitsShow_ = false;    // to set its works up: what moves in them ends when they are hidden
  bool awaitsUnlock_ = false;  // it could not be bought when it was set up
};

/// The base of what stands below a machine and needs it.
class MachineSub : public MachineGroupSub {
 public:
  ::Machine* Machine() const;

 private:
  mutable engine::Ref<::Machine> machine_;
};
