#include "screens/supervisors/SupervisorGroupView_Machines.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/canvas/ScrollRect.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "screens/store/ShopPopup.h"
#include "screens/supervisors/MachineSupervisorCards.h"

using Corvane::Idle::Universe;

DESCRIBE(SupervisorGroupView_Machine_Data) {
  using Self = SupervisorGroupView_Machine_Data;
  type.Property<&Self::DebarkingSupervisorsList>("DebarkingSupervisorsList");
  type.Property<&Self::CantingSupervisorsList>("CantingSupervisorsList");
  type.Property<&Self::MillingSupervisorsList>("MillingSupervisorsList");
  type.Property<&Self::SandingSupervisorsList>("SandingSupervisorsList");
  type.Property<&Self::IsThereAnyCanUpgrade>("IsThereAnyCanUpgrade");
}
DESCRIBE(SupervisorGroupView_Machines) {
  type.Field<&SupervisorGroupView_Machines::scrollRect>("scrollRect");
  type.Method<&SupervisorGroupView_Machines::OnHireMorePressed>("OnHireMorePressed");
}

// ---- who there is

SupervisorGroupView_Machine_Data::SupervisorGroupView_Machine_Data() : world_(Universe::CurrentWorld()) {
  const ::IndoorManager* indoor = IndoorManager();
  if (!indoor) return;
  const auto add = [](Supervisors& to, const MachineData* machine) {
    if (machine && machine->Supervisor()) to.push_back(machine->Supervisor());
  };
  if (indoor->preprocessMachineGroup) {
    for (const auto& machine : indoor->preprocessMachineGroup->machineDatas) {
      add(preprocessSupervisors_, machine.Get());
    }
  }
  for (const auto& chain : indoor->machineChains) {
    const auto& machines = chain->machineDatas;
    chainSupervisors_.resize(std::max(chainSupervisors_.size(), machines.size()));
    for (std::size_t i = 0; i < machines.size(); ++i) add(chainSupervisors_[i], machines[i].Get());
  }
}

IndoorManager* SupervisorGroupView_Machine_Data::IndoorManager() const {
  return world_ ? world_->IndoorManager() : nullptr;
}

std::shared_ptr<SupervisorListData> SupervisorGroupView_Machine_Data::DebarkingSupervisorsList() const {
  return engine::Make<SupervisorListData>(preprocessSupervisors_);
}
std::shared_ptr<SupervisorListData> SupervisorGroupView_Machine_Data::Stage(std::size_t position) const {
  return engine::Make<SupervisorListData>(position < chainSupervisors_.size() ? chainSupervisors_[position]
                                                                              : Supervisors());
}

void SupervisorGroupView_Machine_Data::RefreshList() {
  const auto canAny = [](const Supervisors& list) {
    return std::any_of(list.begin(), list.end(), [](const auto* one) { return one->CanUpgradeLevel(); });
  };
  isThereAnyCanUpgrade_ = canAny(preprocessSupervisors_) ||
                          std::any_of(chainSupervisors_.begin(), chainSupervisors_.end(), canAny);
}

// ---- their cards

const std::vector<engine::Ref<SupervisorListView>>& SupervisorGroupView_Machines::ListViews() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, listViews_, true);
}

void SupervisorGroupView_Machines::OnEnable() {
  const auto* world = Universe::CurrentWorld();
  allMachines_ = world ? WorldExtensions::GetAllMachines(*world) : std::vector<MachineData*>();
  Setup(engine::Make<SupervisorGroupView_Machine_Data>());
  listViews_.reset();
  MachineSupervisorCards::RefreshStages(Owner());
  FollowCards(true);
  OnSupervisorUnlocked();
}

void SupervisorGroupView_Machines::OnDisable() {
  FollowCards(false);
  TearDown();
}

void SupervisorGroupView_Machines::FollowCards(bool listen) {
  for (const auto& list : ListViews()) {
    for (const auto& card : list->SupViews()) {
      if (card) MachineSupervisorCards::Follow(*card, this, listen);
    }
  }
}

void SupervisorGroupView_Machines::OnSupervisorChanged(Corvane::Idle::Upgradable& /*changed*/) {
  OnSupervisorUnlocked();
  Data()->RefreshList();
}
void SupervisorGroupView_Machines::OnSupervisorUnlocked() {
  MachineSupervisorCards::RefreshRequirements(Owner(), allMachines_);
}

void SupervisorGroupView_Machines::OnHireMorePressed() { ShopPopup::ShowChests(ShopPopup::kGoldenAndFree); }
