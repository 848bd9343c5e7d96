#include "screens/supervisors/MultiSupervisorsPopup.h"

#include <algorithm>
#include <utility>

#include "app/world/World.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/ScrollRect.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "screens/common/ScrollToTop.h"
#include "screens/common/TutorialPhaseView.h"
#include "screens/supervisors/SupervisorButtonNoti.h"
#include "screens/supervisors/SupervisorGroupView_Machines.h"
#include "screens/supervisors/SupervisorView.h"
#include "ui/framework/switches/UITabSub.h"
#include "utility/placing/RectTransformFollower.h"

using namespace ElbrinExtra;
using engine::RectTransform;
using engine::ScrollRect;

DESCRIBE(MultiSupervisorsPopup) {
  type.Field<&MultiSupervisorsPopup::tutPhaseView>("tutPhaseView");
  type.Field<&MultiSupervisorsPopup::supList_Sales>("supList_Sales");
  type.Field<&MultiSupervisorsPopup::supList_Storages>("supList_Storages");
  type.Field<&MultiSupervisorsPopup::supList_Vehicles>("supList_Vehicles");
  type.Method<&MultiSupervisorsPopup::OnBizUpgradeTut>("OnBizUpgradeTut");
}

SupervisorGroupView_Machines* MultiSupervisorsPopup::SupGroup() const {
  return ObjectExtensions::AutoGetAndCache(this, supGroup_, true);
}
UI::UITabGroup* MultiSupervisorsPopup::TabGroup() const {
  return ObjectExtensions::AutoGetAndCache(this, tabGroup_, true);
}

// ---- life

void MultiSupervisorsPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  fullyShown_ = false;
  ListenToCards(true);
  OfferTabs();
  if (tutPhaseView && tutPhaseView->phase && tutPhaseView->phase->IsShowing()) return OnBizUpgradeTut();
  if (const auto* tab = data.As<std::string>()) return ShowTab(*tab);
  if (auto* supervisor = data.To<Supervisor>()) Focus(*supervisor, 0.35f);
}

void MultiSupervisorsPopup::OnShown() {
  fullyShown_ = true;
  Supervisor* first = isTutting_ ? FirstToHire() : nullptr;
  if (first) Focus(*first, 0);
}

void MultiSupervisorsPopup::OnDismissed() {
  ListenToCards(false);
  SetTutting(false);
}

void MultiSupervisorsPopup::ListenToCards(bool listen) {
  using Self = MultiSupervisorsPopup;
  Follow<&Self::OnSupervisorViewPressed>(SupGroup()->OnSupervisorViewPressed, this, listen);
  for (const auto& list : {supList_Sales, supList_Storages, supList_Vehicles}) {
    Follow<&Self::OnSupervisorViewPressed>(list->OnSupervisorViewPressed, this, listen);
  }
}

void MultiSupervisorsPopup::OnSupervisorViewPressed(Supervisor* supervisor) {
  if (isTutting_) {
    SetTutting(false);
    if (tutPhaseView) tutPhaseView->CompletePhase();
  }
  SupervisorView::ShowPopupOf(supervisor, true);
}

// ---- the tutorial

Supervisor* MultiSupervisorsPopup::FirstToHire() const {
  const IndoorManager* indoor = World() ? World()->IndoorManager() : nullptr;
  const MachineGroupData* peelers = indoor ? indoor->preprocessMachineGroup.Get() : nullptr;
  return peelers && !peelers->machineDatas.empty() ? peelers->machineDatas.front()->Supervisor() : nullptr;
}

void MultiSupervisorsPopup::SetTutting(bool isTutting) {
  isTutting_ = isTutting;
  SupGroup()->scrollRect->vertical = !isTutting;
}

void MultiSupervisorsPopup::OnBizUpgradeTut() {
  Supervisor* first = FirstToHire();
  if (!first) return;
  SetTutting(true);
  if (first->CurrentLevel() <= 0 && first->CurrentCardCount() == 0) first->AddCards(1);
  const SupervisorView* card = Focus(*first, fullyShown_ ? 0.25f : -1);
  auto* pointer = tutPhaseView ? tutPhaseView->Owner().GetInChildren<RectTransformFollower>(true) : nullptr;
  if (pointer && card) pointer->target = RectTransform::Of(card->Owner());
}

// ---- the way to somebody

struct MultiSupervisorsPopup::Place {
  const char* tab = nullptr;  // none: he is not here
  ScrollRect* scroll = nullptr;
  SupervisorView* card = nullptr;
  const RectTransform* target = nullptr;  // what comes into view
};

namespace {

SupervisorView* CardOf(const Supervisor& supervisor, const std::vector<engine::Ref<SupervisorView>>& cards) {
  const auto found = std::find_if(cards.begin(), cards.end(), [&supervisor](const auto& card) {
    return card && card->Owner().ActiveSelf() && card->Data() == &supervisor;
  });
  return found == cards.end() ? nullptr : found->Get();
}

const std::string& IdOf(const SupervisorButtonNoti& tab) { return tab.Owner().Get<UI::UITabButton>()->tabID; }

const char* TabOf(SupervisorType type) {
  switch (type) {
    case SupervisorType::Production:
      return "Machines";
    case SupervisorType::Sales:
      return "Sales";
    case SupervisorType::Storage:
      return "Storages";
    case SupervisorType::Vehicle:
      return "Vehicles";
    default:
      return nullptr;
  }
}

}  // namespace

MultiSupervisorsPopup::Place MultiSupervisorsPopup::FindPlace(Supervisor& supervisor) const {
  Place place{TabOf(supervisor.SupervisorType())};
  if (supervisor.SupervisorType() == SupervisorType::Production) {
    place.scroll = SupGroup()->scrollRect.Get();
    for (const auto& stage : SupGroup()->ListViews()) {
      place.card = CardOf(supervisor, stage->SupViews());
      if (!place.card) continue;
      place.target = RectTransform::Of(stage->Owner());
      break;
    }
  } else if (place.tab) {
    const SupervisorListView_Auto& list =
        supervisor.SupervisorType() == SupervisorType::Sales     ? *supList_Sales
        : supervisor.SupervisorType() == SupervisorType::Storage ? *supList_Storages
                                                                 : *supList_Vehicles;
    place.scroll = list.scrollRect.Get();
    place.card = CardOf(supervisor, list.SupViews());
    if (place.card) place.target = RectTransform::Of(place.card->Owner());
  }
  return place;
}

/// Those of people who are in this world. The last one that was chosen stays, if it is one of them.
void MultiSupervisorsPopup::OfferTabs() {
  const auto tabs = TabGroup()->Owner().GetAllInChildren<SupervisorButtonNoti>(true);
  const SupervisorButtonNoti* first = nullptr;
  bool isChosenEmpty = false;
  for (SupervisorButtonNoti* tab : tabs) {
    tab->Owner().SetActive(true);  // it looks who is there
    if (!first && tab->HasSupervisors()) first = tab;
    isChosenEmpty |= IdOf(*tab) == TabGroup()->SelectedTabID() && !tab->HasSupervisors();
  }
  if (first && isChosenEmpty) ShowTab(IdOf(*first));
  for (SupervisorButtonNoti* tab : tabs) tab->Owner().SetActive(tab->HasSupervisors());
}

/// Within this call, so that its cards are there.
void MultiSupervisorsPopup::ShowTab(const std::string& id) {
  TabGroup()->SwitchTab(id);
  for (UI::UITabSub* sub : TabGroup()->AllSubs()) sub->OnTabMessage(UI::UITabMessage::Setup, {});
  engine::Layout::Settle(RectTransform::Need(Owner()));
}

SupervisorView* MultiSupervisorsPopup::Focus(Supervisor& supervisor, float duration) {
  if (const char* tab = TabOf(supervisor.SupervisorType())) ShowTab(tab);
  const Place place = FindPlace(supervisor);
  engine::Tweens::Stop({this, "focus"});
  if (place.scroll && place.target && duration >= 0) {
    const bool canPull = std::exchange(place.scroll->vertical, true);  // a lesson has shut it for fingers
    ScrollToTop(*place.scroll, *place.target, duration, [card = place.card] { card->Blink(); }, {0, -60})
        .SetId({this, "focus"});
    place.scroll->vertical = canPull;
  }
  return place.card;
}
