#pragma once
#include "factory/logistics/AStorageCapacityModifier.h"
#include "factory/logistics/AStorageGroupData.h"

class StorageSupervisor;
namespace Corvane::Idle {
class Upgradable;
}

/// Shares the room that a supervisor gives among the storages of his group.
class StorageCapMod_Supervisor : public AStorageCapacityModifierOf<AStorageGroupData> {
  DESCRIBED(StorageCapMod_Supervisor, AStorageCapacityModifier)

 public:
  float multiplyOf = 5;  // a storage gets a multiple of it, but for the rest
  engine::Ref<StorageSupervisor> preEquipSupervisor;

  StorageSupervisor* Supervisor() const { return supervisor_.Get(); }
  void SetSupervisor(StorageSupervisor* supervisor);
  /// The room stays as it is.
  void SetSupervisorSilent(StorageSupervisor* supervisor);

  float MaxCapacity() const override;
  float CalculateCapacity() const override;
  void ApplyCapacity(float capacity) override;
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void OnSupervisorChanged(Corvane::Idle::Upgradable& /*supervisor*/) { Refresh(); }
  engine::Ref<StorageSupervisor> supervisor_;
};
