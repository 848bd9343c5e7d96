#include <algorithm>
#include <unordered_map>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "commerce/orders/Supervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "services/persistence/PersistentDataHelper.h"
#include "utility/runtime/Logger.h"

// What a world does to a record that it has just loaded: some are older than its present form.

namespace Corvane::Idle {
namespace {

template <class... A> void LogCheck(std::string_view format, const A&... arguments) {
  engine::LogDetail(engine::Format("PostLoadCheck: " + std::string(format), arguments...));
}

}  // namespace

/// Whoever owns a machine has also been where it is sold.
void World::CheckPrestigeOfMachines() {
  if (!indoorManager) return;
  std::string names;
  int highest = prestigeIndex_;
  for (const auto& [machine, needed] : indoorManager->GetMachineUnlockPrestigeNeeded()) {
    if (!machine->isUnlocked() || needed <= prestigeIndex_) continue;
    names += (names.empty() ? "" : ", ") + machine->ToString();
    highest = std::max(highest, needed);
  }
  if (names.empty()) return;
  prestigeIndex_ = highest;
  LogCheck("Machine unlocked surpassing prestige. {0}. Prestiging to index {1}", names, highest);
}

/// Supervisors were once kept in the records of their machines.
void World::MigrateSupervisors(PersistentData& data) {
  if (data.ContainsKey("SupervisorManager")) {
    return LogCheck("PersistentData has SupervisorManager. Skipping load from Machine persistent datas");
  }
  LogCheck("Upgrading from old Supervisor version. Checking...");
  if (!indoorManager || !supervisorManager) return;
  std::unordered_map<const Supervisor*, const MachineData*> machines;
  for (const MachineData* machine : indoorManager->MainMachines()) {
    if (machine->preEquipSupervisor) machines.emplace(machine->preEquipSupervisor.Get(), machine);
  }
  std::unordered_map<const MachineData*, std::shared_ptr<PersistentData>> nodes;
  const auto indoor = data.Get<PersistentData>(indoorManager->Key());
  for (const MachineGroupData* group : indoorManager->AllGroups()) {
    const auto node = indoor ? indoor->Get<PersistentData>(group->Key()) : nullptr;
    const auto list = node ? PersistentDataHelper::ReadList(*node, "machines") : nullptr;
    for (std::size_t i = 0; list && i < std::min(list->size(), group->machineDatas.size()); ++i) {
      nodes[group->machineDatas[i].Get()] = (*list)[i];
    }
  }
  for (Supervisor* supervisor : supervisorManager->AllSupervisors()) {
    const auto machine = machines.find(supervisor);
    const auto node = machine == machines.end() ? nodes.end() : nodes.find(machine->second);
    const auto record = node == nodes.end() ? nullptr : node->second->Get<PersistentData>("Supervisor");
    if (record) {
      supervisor->LoadPersistentData(*record);
      LogCheck("Load data for {0} from {1} data", supervisor->ID(), machine->second->ToString());
    } else {
      LogCheck("No data for {0}", supervisor->ID());
    }
  }
}

/// Missions and offers once belonged to no world; now those are the main world's.
void World::MigrateFromUniverse(PersistentData& data, IAppLifeCycle* manager, const char* name) {
  if (index_ != 0 || !manager || data.ContainsKey(manager->Key())) return;
  LogCheck("Found no {0} in World[0]. Trying to migrate from Universe...", name);
  PersistentData& universal = Universe::GetPersistentData();
  const auto record = universal.Get<PersistentData>(manager->Key());
  if (!record) return;
  manager->LoadPersistentData(*record);
  LogCheck("Migrated {0} from Universe to World[0].", name);
  universal.Remove(manager->Key());
}

}  // namespace Corvane::Idle
