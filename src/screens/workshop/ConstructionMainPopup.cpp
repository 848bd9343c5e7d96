#include "screens/workshop/ConstructionMainPopup.h"

#include "app/world/World.h"
#include "commerce/orders/SupervisorManager.h"
#include "commerce/orders/VehicleSupervisor.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CommonUI.h"
#include "screens/common/ScrollToTop.h"
#include "screens/store/ShopPopup.h"
#include "screens/supervisors/SupervisorView.h"
#include "ui/framework/SubViewList.h"
#include "ui/framework/switches/UITabGroup.h"
#include "utility/runtime/DelayedActions.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionManagerView.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionSupervisor.h"

DESCRIBE(ConstructionMainPopup) {
  using Self = ConstructionMainPopup;
  type.Field<&Self::tabGroup>("tabGroup");
  type.Field<&Self::managers>("managers");
  type.Field<&Self::medals>("medals");
  type.Field<&Self::gems>("gems");
  type.Property<&Self::ShowSiteBuildSection>("ShowSiteBuildSection");
  type.Property<&Self::ShowOrdersSection>("ShowOrdersSection");
  type.Property<&Self::ShowConstructionSection>("ShowConstructionSection");
  type.Method<&Self::OpenShop>("OpenShop");
  type.Method<&Self::Test_RenewOrders>("Test_RenewOrders");
  type.Method<&Self::Test_ClearCons>("Test_ClearCons");
  type.Method<&Self::Test_RndCons>("Test_RndCons");
  type.Method<&Self::Test_RequestTimbrex>("Test_RequestTimbrex");
  type.Method<&Self::Test_ResetStages>("Test_ResetStages");
  type.Method<&Self::Test_PayStage>("Test_PayStage");
  type.Method<&Self::Test_BuildStage>("Test_BuildStage");
  type.Method<&Self::Test_CompleteStage>("Test_CompleteStage");
}

void ConstructionMainPopup::OnEnable() {
  if (CommonUI* ui = CommonUI::Current()) {
    ui->repuTextSpecific = medals;
    ui->gemTextSpecific = gems;
  }
}
void ConstructionMainPopup::OnDisable() {
  if (CommonUI* ui = CommonUI::Current()) ui->repuTextSpecific = ui->gemTextSpecific = nullptr;
}

void ConstructionMainPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  auto* manager = data.To<ConstructionManager>();
  SetManager(manager ? manager : ConstructionManagerView::CurrentManager());
  auto* helper = data.To<Supervisor>();
  if (tabGroup) tabGroup->SwitchTab(helper ? "Managers" : tabGroup->initTab);
  TriggerChangeAll();
  if (helper) Extensions::WaitForNextFrame(*this, [this, helper] { LeadTo(*helper); });
}

/// His page is there now.
void ConstructionMainPopup::LeadTo(const Supervisor& helper) {
  constexpr float kSeconds = 0.65f;
  for (const auto& row : managers->DynamicViews()) {
    const auto* card = dynamic_cast<const SupervisorView*>(row.Get());
    if (!card || card->Data() != &helper) continue;
    auto* scroll = card->Owner().GetInParents<engine::ScrollRect>(true);
    ScrollToTop(*scroll, engine::RectTransform::Need(card->Owner()), kSeconds, [card = engine::Ref(card)] {
      if (card) card->Blink();
    });
  }
}

void ConstructionMainPopup::SetManager(ConstructionManager* manager) {
  manager_ = manager;
  for (const auto& view : ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, views_, true)) {
    view->SetManager(manager);
  }
  if (!managers) return;
  std::vector<Supervisor*> people;
  if (manager && manager->SupMng()) {
    people = manager->SupMng()->ConstructionSupervisors();
    if (Supervisor* driver = manager->Supervisor_Forklift()) people.push_back(driver);
  }
  managers->Setup(engine::Make<Corvane::SimpleSubViewListData<Supervisor>>(people));
}

bool ConstructionMainPopup::ShowSiteBuildSection() const { return !manager_ || !manager_->IsSiteBuilt(); }

void ConstructionMainPopup::OpenShop() { ShopPopup::ShowChests(ShopPopup::kWorkshop); }

// ---- for developers

namespace {

ConstructionSiteStage* StageOf(const ConstructionManager* manager) {
  return manager && manager->Site() ? manager->Site()->CurrentStage() : nullptr;
}

}  // namespace

void ConstructionMainPopup::Test_RenewOrders() {
  if (manager_) manager_->TestRefreshOrders();
}
void ConstructionMainPopup::Test_ClearCons() {
  if (manager_) manager_->TestClearConstructions();
}
void ConstructionMainPopup::Test_RndCons() {
  if (manager_) manager_->TestRndConstruction();
}
void ConstructionMainPopup::Test_RequestTimbrex() {
  if (manager_) manager_->TestRequestTimbrex();
}
void ConstructionMainPopup::Test_ResetStages() {
  if (manager_ && manager_->Site()) manager_->Site()->Test_ResetStages();
  TriggerChangeAll();
}
void ConstructionMainPopup::Test_PayStage() {
  if (const auto* stage = StageOf(Manager())) manager_->SpendResource(stage->buildCosts);
}
void ConstructionMainPopup::Test_BuildStage() {
  if (auto* stage = StageOf(Manager())) stage->Build();
}
void ConstructionMainPopup::Test_CompleteStage() {
  if (auto* stage = StageOf(Manager())) stage->ForceComplete();
  TriggerChangeAll();
}
