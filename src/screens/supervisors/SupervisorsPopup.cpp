#include "screens/supervisors/SupervisorsPopup.h"

#include <algorithm>

#include "app/world/WorldExtensions.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Shared.h"
#include "screens/common/ScrollToTop.h"
#include "screens/store/ShopPopup.h"
#include "screens/supervisors/MachineSupervisorCards.h"
#include "screens/supervisors/SupervisorGroupView_Machines.h"

using Corvane::SubViewList;

DESCRIBE(SupervisorsPopup) {
  type.Field<&SupervisorsPopup::debarkingSupervisorsSubViewList>("debarkingSupervisorsSubViewList");
  type.Field<&SupervisorsPopup::cantingSupervisorsSubViewList>("cantingSupervisorsSubViewList");
  type.Field<&SupervisorsPopup::millingSupervisorsSubViewList>("millingSupervisorsSubViewList");
  type.Field<&SupervisorsPopup::sandingSupervisorsSubViewList>("sandingSupervisorsSubViewList");
  type.Method<&SupervisorsPopup::OpenShop>("OpenShop");
}

std::vector<SubViewList*> SupervisorsPopup::Lists() const {
  return {debarkingSupervisorsSubViewList.Get(), cantingSupervisorsSubViewList.Get(),
          millingSupervisorsSubViewList.Get(), sandingSupervisorsSubViewList.Get()};
}

void SupervisorsPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  allMachines_ = World() ? WorldExtensions::GetAllMachines(*World()) : std::vector<MachineData*>();
  auto stages = engine::Shared<SupervisorGroupView_Machine_Data>(data);
  Setup(stages ? stages : engine::Make<SupervisorGroupView_Machine_Data>());
}

void SupervisorsPopup::Setup(std::shared_ptr<SupervisorGroupView_Machine_Data> data) {
  data_ = std::move(data);
  debarkingSupervisorsSubViewList->Setup(data_->DebarkingSupervisorsList());
  cantingSupervisorsSubViewList->Setup(data_->CantingSupervisorsList());
  millingSupervisorsSubViewList->Setup(data_->MillingSupervisorsList());
  sandingSupervisorsSubViewList->Setup(data_->SandingSupervisorsList());
  MachineSupervisorCards::RefreshStages(Owner());
  FollowCards(true);
  data_->RefreshList();
  OnSupervisorUnlocked();
}

void SupervisorsPopup::OnDismissed() {
  FollowCards(false);
  for (SubViewList* list : Lists()) list->TearDown();
}

void SupervisorsPopup::FollowCards(bool listen) {
  for (const SubViewList* list : Lists()) {
    for (const auto& row : list->DynamicViews()) {
      auto* card = dynamic_cast<SupervisorView*>(row.Get());
      if (card) MachineSupervisorCards::Follow(*card, this, listen);
    }
  }
}

void SupervisorsPopup::OnClickEventInvoked(Supervisor* supervisor) {
  SupervisorView::ShowPopupOf(supervisor, true);
}
void SupervisorsPopup::OnSupervisorChanged(Corvane::Idle::Upgradable& /*changed*/) {
  OnSupervisorUnlocked();
  data_->RefreshList();
}
void SupervisorsPopup::OnSupervisorUnlocked() {
  MachineSupervisorCards::RefreshRequirements(Owner(), allMachines_);
}

void SupervisorsPopup::OpenShop() { ShopPopup::ShowChests(ShopPopup::kGoldenAndFree); }

void SupervisorsPopup::ScrollTo(Supervisor* supervisor) {
  auto* scroll = Owner().GetInChildren<engine::ScrollRect>();
  if (!scroll || !supervisor) return;
  for (const SubViewList* list : Lists()) {
    for (const auto& row : list->DynamicViews()) {
      const auto* card = dynamic_cast<const SupervisorView*>(row.Get());
      if (!card || card->Data() != supervisor) continue;
      const auto& stage = engine::RectTransform::Need(*list->Owner().Parent()->Parent());
      ScrollToTop(*scroll, stage, 0.7f, [card] { card->Blink(); });
      return;
    }
  }
}
