#pragma once
#include <vector>

#include "screens/supervisors/SupervisorView.h"

/// What screens do with the cards of the supervisors of machines.
namespace MachineSupervisorCards {

/// Whoever shows them hears of presses, and of all that happens to their supervisors.
template <class R> void Follow(SupervisorView& card, R* receiver, bool listen) {
  Follow<&R::OnClickEventInvoked>(card.ClickEvent, receiver, listen);
  Supervisor* supervisor = card.Data();
  if (!supervisor) return;
  Follow<&R::OnSupervisorChanged>(supervisor->OnChanged, receiver, listen);
  Follow<&R::OnSupervisorUnlocked>(supervisor->OnUnlocked, receiver, listen);
}

/// Only stages with a card show.
void RefreshStages(const engine::SceneObject& stages);
/// Of the cards below an object, one names the machine that the player can buy next.
void RefreshRequirements(const engine::SceneObject& cards, const std::vector<MachineData*>& machines);

}  // namespace MachineSupervisorCards
