#include "workshop/ConstructionManagerView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/popups/PopupController.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSite.h"

DESCRIBE(ConstructionManagerView::Events) {
  using Events = ConstructionManagerView::Events;
  type.Field<&Events::onManagerChanged>("onManagerChanged");
  type.Field<&Events::onBlueprintChanged>("onBlueprintChanged");
  type.Field<&Events::onResourceChanged>("onResourceChanged");
  type.Field<&Events::onSiteChanged>("onSiteChanged");
  type.Field<&Events::onOrderListChanged>("onOrderListChanged");
  type.Field<&Events::onConstructionListChanged>("onConstructionListChanged");
}
DESCRIBE(ConstructionManagerView) {
  type.Field<&ConstructionManagerView::autoSetup>("autoSetup");
  type.Field<&ConstructionManagerView::events>("events");
  type.Property<&ConstructionManagerView::Manager>("Manager");
  type.Method<&ConstructionManagerView::OpenPopup>("OpenPopup");
}

const std::vector<std::string>& ConstructionManagerView::BindingFilters() const {
  static const std::vector<std::string> filters{"default",      "resource", "order",
                                                "construction", "site",     "blueprint"};
  return filters;
}

ConstructionManager* ConstructionManagerView::CurrentManager() {
  const auto* world = Corvane::Idle::Universe::CurrentWorld();
  return world ? world->ConstructionManager() : nullptr;
}

void ConstructionManagerView::OnEnable() {
  if (autoSetup) SetManager(CurrentManager());
}
void ConstructionManagerView::OnDisable() {
  if (autoSetup) SetManager(nullptr);
}

void ConstructionManagerView::SetManager(ConstructionManager* manager) {
  Listen(false);
  manager_ = manager;
  Listen(true);
  if (manager) TriggerChangedAll();
  events.onManagerChanged(manager);
}

void ConstructionManagerView::Listen(bool listen) {
  using Self = ConstructionManagerView;
  if (!manager_) return;
  Follow<&Self::Manager_OnAnyBlueprintChanged>(manager_->OnAnyBlueprintChanged, this, listen);
  Follow<&Self::Manager_OnConstructionListChanged>(manager_->OnConstructionListChanged, this, listen);
  Follow<&Self::Manager_OnOrderListChanged>(manager_->OnOrderListChanged, this, listen);
  Follow<&Self::Manager_OnResourceChanged>(manager_->OnResourceChanged, this, listen);
  Follow<&Self::Manager_OnSiteChanged>(manager_->OnSiteChanged, this, listen);
}

void ConstructionManagerView::Manager_OnAnyBlueprintChanged(Blueprint& /*blueprint*/) {
  TriggerChanged("blueprint");
  events.onBlueprintChanged();
}
void ConstructionManagerView::Manager_OnSiteChanged() {
  TriggerChanged_Site();
  events.onSiteChanged();
}
void ConstructionManagerView::Manager_OnResourceChanged(ResourceType /*resource*/, double /*amount*/) {
  TriggerChanged_Resource();
  events.onResourceChanged();
}
void ConstructionManagerView::Manager_OnOrderListChanged() {
  TriggerChanged_Order();
  events.onOrderListChanged();
}
void ConstructionManagerView::Manager_OnConstructionListChanged() {
  TriggerChanged_Construction();
  events.onConstructionListChanged();
}

void ConstructionManagerView::OpenPopup() {
  if (autoSetup) SetManager(CurrentManager());  // the player may have gone to another world since
  if (manager_) OpenPopupOf(*manager_);
}
void ConstructionManagerView::OpenPopupOf(ConstructionManager& manager) {
  auto* popups = Corvane::PopupController::Instance();
  if (!popups) return;
  if (manager.IsSiteBuilt()) {
    popups->ShowNamed("ConstructionMainPopup", &manager);
  } else {
    popups->ShowNamed("ConstructionSitePopup", manager.Site());
  }
}
