#include "workshop/ConstructionsView.h"

#include <algorithm>

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"

DESCRIBE(ConstructionsView) {
  type.Property<&ConstructionsView::IsBuilding>("IsBuilding");
  type.Property<&ConstructionsView::IsIdleAndLackResources>("IsIdleAndLackResources");
}

void ConstructionsView::SetConstructions(const List& constructions) {
  Listen(false);
  constructions_ = constructions;
  Listen(true);
  TriggerChanged(-1);
}

void ConstructionsView::Listen(bool listen) {
  using Self = ConstructionsView;
  for (const auto& one : constructions_) {
    Follow<&Self::Construction_OnStarted>(one->OnStarted, this, listen);
    Follow<&Self::Construction_OnCompleted>(one->OnCompleted, this, listen);
    Follow<&Self::Construction_OnPartStateChanged>(one->OnAPartStateChanged, this, listen);
    if (one->Manager()) Follow<&Self::OnStockChanged>(one->Manager()->OnResourceChanged, this, listen);
  }
}

bool ConstructionsView::IsBuilding() const {
  return std::any_of(constructions_.begin(), constructions_.end(),
                     [](const auto& one) { return one->IsAnyPartBuilding(); });
}

bool ConstructionsView::IsIdleAndLackResources() const {
  return std::any_of(constructions_.begin(), constructions_.end(), [](const auto& one) {
    if (one->IsCompleted || !one->Manager()) return false;
    const auto& parts = one->Parts();
    const auto next =
        std::find_if(parts.begin(), parts.end(), [](const auto& part) { return !part->HasProgressed(); });
    return next != parts.end() && (*next)->IsUntouched() &&
           !(*next)->IsAffordableBy(one->Manager()->Resources());
  });
}
