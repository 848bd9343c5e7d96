#include "screens/workshop/BlueprintsNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"

using Corvane::Idle::World;

DESCRIBE(BlueprintsNotification) { type.Property<&BlueprintsNotification::ShowNoti>("ShowNoti"); }

const std::vector<std::string>& BlueprintsNotification::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "dynamic", "interval"};
  return filters;
}

ConstructionManager* BlueprintsNotification::Manager() const {
  return World() ? World()->ConstructionManager() : nullptr;
}

void BlueprintsNotification::Recalc() {
  if (!Manager()) return;
  const auto blueprints = Manager()->Blueprints();
  showNoti_ = std::ranges::any_of(blueprints, [](const auto& one) { return one->CanUnlockOrUpgrade(); });
  RebindAll();
}

void BlueprintsNotification::ResetListeners(bool remove, bool add) {
  using Self = BlueprintsNotification;
  AUINotification::ResetListeners(remove, add);
  if (!Manager()) return;
  Connect<&Self::OnBlueprintChanged>(Manager()->OnAnyBlueprintChanged, this, remove, add);
  Connect<&Self::OnWorldChanged>(World()->OnChanged, this, remove, add);
}

void BlueprintsNotification::OnWorldChanged(::World& /*world*/, std::int32_t what) {
  if (what & ~static_cast<std::int32_t>(::World::ChangeFlag::Gold)) Recalc();
}
