#pragma once
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "ui/framework/sheets/ISheetData.h"

class AStorage;
class AVehicleGroup;
class IndoorManager;
class MachineChain;
class SellingGroup;
class StackStorageGroup;

/// The factory in a world's scene. What stands below it is looked up once.
class Indoor : public WorldSub, public Corvane::ISheetDataProvider {
  DESCRIBED(Indoor, engine::Component, Corvane::ISheetDataProvider)

 public:
  IndoorManager* Data() const;
  const std::vector<engine::Ref<MachineChain>>& MachineChains() const;
  const std::vector<engine::Ref<AStorage>>& Storages() const;
  /// Those that belong to no machine and no transporter.
  const std::vector<engine::Ref<AStorage>>& FreeStorages() const;
  const std::vector<engine::Ref<StackStorageGroup>>& StorageGroups() const;
  const std::vector<engine::Ref<AVehicleGroup>>& VehicleGroups() const;
  SellingGroup* Selling() const;  // null without a dock
  Corvane::ISheetDataProvider* FinalProvider() override;
  std::shared_ptr<Corvane::ISheetData> SheetData() override;

 private:
  template <class T> using List = ElbrinExtra::ObjectExtensions::CachedList<T>;
  mutable List<MachineChain> machineChains_;
  mutable List<AStorage> storages_, freeStorages_;
  mutable List<StackStorageGroup> storageGroups_;
  mutable List<AVehicleGroup> vehicleGroups_;
  mutable engine::Ref<SellingGroup> selling_;
};
