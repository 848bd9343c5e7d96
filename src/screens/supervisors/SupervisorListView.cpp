#include "screens/supervisors/SupervisorListView.h"

#include "app/world/Universe.h"
#include "engine/canvas/ScrollRect.h"
#include "screens/store/ShopPopup.h"
#include "screens/supervisors/SupervisorView.h"

using Corvane::Idle::Universe;

DESCRIBE(SupervisorListView) {}
DESCRIBE(SupervisorListView_Auto) {
  type.Field<&SupervisorListView_Auto::scrollRect>("scrollRect");
  type.Field<&SupervisorListView_Auto::supervisorType>("supervisorType");
  type.Field<&SupervisorListView_Auto::supervisorScope>("supervisorScope");
  type.Field<&SupervisorListView_Auto::autoShowPopup>("autoShowPopup");
  type.Method<&SupervisorListView_Auto::OnHireMorePressed>("OnHireMorePressed");
}
DESCRIBE(SupervisorListView_Auto_Cons) {
  type.Field<&SupervisorListView_Auto_Cons::constructionEffects>("constructionEffects");
}

// ---- given

const std::vector<engine::Ref<SupervisorView>>& SupervisorListView::SupViews() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, supViews_, true);
}

void SupervisorListView::Setup(const engine::Value& data) {
  LifeCycleView::Setup(data);
  supViews_.reset();
}

void SupervisorListView::Listen(bool listen) {
  if (!Data()) return;
  for (const engine::Value& one : Data()->Items()) {
    Follow<&SupervisorListView::OnSupervisorChanged>(one.To<Supervisor>()->OnChanged, this, listen);
  }
}

// ---- found

std::shared_ptr<SupervisorListData_Auto> SupervisorListView_Auto::NewData() const {
  return engine::Make<SupervisorListData_Auto>(Universe::CurrentWorld(), supervisorType, supervisorScope);
}
std::shared_ptr<SupervisorListData_Auto> SupervisorListView_Auto_Cons::NewData() const {
  return engine::Make<SupervisorListData_Auto_Cons>(Universe::CurrentWorld(), supervisorType, supervisorScope,
                                                    constructionEffects);
}

void SupervisorListView_Auto::OnEnable() {
  Setup(NewData());
  const engine::SceneObject& place = scrollRect ? scrollRect->Owner() : Owner();
  const auto cards = place.GetAllInChildren<SupervisorView>(true);
  supViews_.assign(cards.begin(), cards.end());
  for (SupervisorView* card : cards) {
    card->RefreshUI();
    card->ClickEvent.Set<&SupervisorListView_Auto::OnSupervisorClicked>(this);
  }
}

void SupervisorListView_Auto::OnDisable() {
  TearDown();
  for (const auto& card : supViews_) {
    if (card) card->ClickEvent.Remove<&SupervisorListView_Auto::OnSupervisorClicked>(this);
  }
}

void SupervisorListView_Auto::OnSupervisorClicked(Supervisor* supervisor) {
  if (!autoShowPopup) return OnSupervisorViewPressed(supervisor);
  SupervisorView::ShowPopupOf(supervisor, true);
}

/// Those of sales have a chest of their own.
void SupervisorListView_Auto::OnHireMorePressed() {
  const bool isOfSales = supervisorType == SupervisorType::Sales;
  ShopPopup::ShowChests(isOfSales ? ShopPopup::kBiz : ShopPopup::kGoldenAndFree);
}
