#include "workshop/ConstructionView.h"

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionPartView.h"

DESCRIBE(ConstructionView::Events) {
  type.Field<&ConstructionView::Events::onConstructionChanged>("onConstructionChanged");
}
DESCRIBE(ConstructionView) {
  type.Field<&ConstructionView::events>("events");
  type.Property<&ConstructionView::IsBuilding>("IsBuilding");
}

const std::vector<std::string>& ConstructionView::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "state", "part", "progress", "resource"};
  return filters;
}

bool ConstructionView::IsBuilding() const {
  return construction_ && construction_->IsStarted && !construction_->IsCompleted;
}

void ConstructionView::SetConstruction(std::shared_ptr<::Construction> construction) {
  Listen(false);
  construction_ = std::move(construction);
  Listen(true);
  if (construction_) RefreshParts();
  TriggerChangedAll();
  events.onConstructionChanged();
}

void ConstructionView::Listen(bool listen) {
  using Self = ConstructionView;
  if (!construction_) return;
  Follow<&Self::Construction_OnPartStateChanged>(construction_->OnAPartStateChanged, this, listen);
  Follow<&Self::Construction_OnPartProgressChanged>(construction_->OnAPartProgressChanged, this, listen);
  Follow<&Self::Construction_OnStarted>(construction_->OnStarted, this, listen);
  Follow<&Self::Construction_OnCompleted>(construction_->OnCompleted, this, listen);
  Follow<&Self::Construction_OnShipped>(construction_->OnShipped, this, listen);
  Follow<&Self::Construction_OnAnyStateChanged>(construction_->OnAnyStateChanged, this, listen);
  if (Manager()) Follow<&Self::Manager_OnResourceChanged>(Manager()->OnResourceChanged, this, listen);
}

void ConstructionView::RefreshParts() {
  for (const auto& part : ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, parts_, true)) {
    if (part) part->SetPartAuto();
  }
}
