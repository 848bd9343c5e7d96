#pragma once
#include <cstdint>
#include <vector>

#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"

class AVehicleGroupData;
class IStorageData;
class MachineData;
class StackStorageData;
class StackStorageGroupData;
class Supervisor;
namespace Corvane::Idle {
class World;
}

/// What a world has, as its managers hold it at the moment.
namespace WorldExtensions {

using Corvane::Idle::World;

enum class StorageCategory : std::int32_t {
  Outdoor = 2,
  Indoor = 4,
  OutdoorTransports = 8,
  IndoorTransports = 16,
  Machines = 32
};
DESCRIBED_FLAGS(StorageCategory, Outdoor, Indoor, OutdoorTransports, IndoorTransports, Machines)
constexpr StorageCategory operator|(StorageCategory a, StorageCategory b) {
  return static_cast<StorageCategory>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

/// 1 in a world without trees.
SecuredDouble GetBaseLogValue(const World& world);
std::vector<MachineData*> GetAllMachines(const World& world);
std::vector<MachineData*> GetMainMachines(const World& world);
std::vector<MachineData*> UnlockedMainMachines(const World& world);
/// The unlocked ones, the poorest first.
std::vector<MachineData*> MachinesByIncome(const World& world);
/// The last machine of each chain.
std::vector<MachineData*> GetMachinesWithSellables(const World& world);
std::vector<AVehicleGroupData*> GetAllVehicleGroups(const World& world);
std::vector<StackStorageData*> GetSellableStorages(const World& world);
bool HasSellable(const World& world);
std::vector<StackStorageGroupData*> GetAllStorageGroups(const World& world, StorageCategory categories);
/// In the order of the categories.
std::vector<IStorageData*> GetAllStorages(const World& world, StorageCategory categories);
std::vector<Supervisor*> GetAllSupervisors(const World& world);

}  // namespace WorldExtensions
