#include "screens/supervisors/MachineSupervisorCards.h"

#include <algorithm>

#include "factory/machines/MachineData.h"
#include "screens/supervisors/SupervisorListView.h"

namespace MachineSupervisorCards {

namespace {

/// The cheapest of those whose supervisor waits for them.
const MachineData* NextOf(const std::vector<MachineData*>& machines) {
  const MachineData* next = nullptr;
  for (const MachineData* one : machines) {
    const Supervisor* supervisor = one->Supervisor();
    const bool isAwaited = !one->IsActive() && supervisor && !supervisor->Available();
    if (isAwaited && (!next || one->unlockCost < next->unlockCost)) next = one;
  }
  return next;
}

}  // namespace

void RefreshStages(const engine::SceneObject& stages) {
  for (SupervisorListView* stage : stages.GetAllInChildren<SupervisorListView>(true)) {
    const auto cards = stage->Owner().GetAllInChildren<SupervisorView>(true);
    stage->Owner().SetActive(
        std::ranges::any_of(cards, [](auto* card) { return card->Owner().ActiveSelf(); }));
  }
}

void RefreshRequirements(const engine::SceneObject& cards, const std::vector<MachineData*>& machines) {
  const MachineData* next = NextOf(machines);
  for (SupervisorView* card : cards.GetAllInChildren<SupervisorView>(true)) {
    MachineData* machine = card->Data() ? card->Data()->FindEquippedMachine() : nullptr;
    const bool isNext = next && machine == next;
    card->SetVisibleRequirement(isNext);
    card->RequirementMachine = isNext ? machine : nullptr;
    card->RefreshUI();
  }
}

}  // namespace MachineSupervisorCards
