#include "screens/workshop/ConstructionNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "screens/supervisors/SupervisorButtonNoti.h"
#include "utility/runtime/Updater.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionOrder.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionSupervisor.h"

using Corvane::Idle::World;
using ElbrinExtra::Updater;

DESCRIBE(ConstructionNotification) {
  using Self = ConstructionNotification;
  type.Field<&Self::supervisorNoti>("supervisorNoti");
  type.Property<&Self::ShowCompleted>("ShowCompleted");
  type.Property<&Self::ShowBuildable>("ShowBuildable");
  type.Property<&Self::ShowPendings>("ShowPendings");
  type.Property<&Self::PendingCount>("PendingCount");
  type.Property<&Self::WaitingCount>("WaitingCount");
  type.Property<&Self::HasWorkshop>("HasWorkshop");
}

const std::vector<std::string>& ConstructionNotification::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "dynamic", "interval"};
  return filters;
}

ConstructionManager* ConstructionNotification::ConstructionManager() const {
  return World() ? World()->ConstructionManager() : nullptr;
}

// ---- what it tells

void ConstructionNotification::Recalc() {
  recalcQueued_ = false;
  const ::ConstructionManager* manager = ConstructionManager();
  if (!manager) return;
  showCompleted_ = showBuildable_ = showPendings_ = false;
  if (manager->IsAvailable()) manager->IsSiteBuilt() ? LookAtWorkshop(*manager) : LookAtSite(*manager);
  if (supervisorNoti && manager->IsAvailable()) showBuildable_ |= supervisorNoti->ShouldShowNoti();
  showBuildable_ = showBuildable_ && !showCompleted_;
  showPendings_ = showPendings_ && !showCompleted_ && !showBuildable_;
  RebindAll();
}

void ConstructionNotification::LookAtWorkshop(const ::ConstructionManager& manager) {
  const auto& houses = manager.Constructions();
  const auto& orders = manager.Orders();
  const auto isCompleted = [](const auto& one) { return one->IsCompleted; };
  showCompleted_ = std::any_of(houses.begin(), houses.end(), isCompleted) ||
                   std::any_of(orders.begin(), orders.end(), isCompleted);

  if (!houses.empty() && !houses.front()->IsAnyPartBuilding()) {
    const auto& parts = houses.front()->Parts();
    const auto next = std::find_if(parts.begin(), parts.end(), [](const auto& one) { return !one->HasPaid; });
    showBuildable_ = next != parts.end() && (*next)->IsAffordableBy(manager.Resources());
  }
  const auto blueprints = manager.Blueprints();
  showBuildable_ |=
      std::ranges::any_of(blueprints, [](const auto& one) { return one->CanUnlockOrUpgrade(); });

  pendingCount_ = static_cast<std::int32_t>(
      std::count_if(orders.begin(), orders.end(), [](const auto& one) { return one->IsPending(); }));
  showPendings_ = pendingCount_ > 0;
}

void ConstructionNotification::LookAtSite(const ::ConstructionManager& manager) {
  const ConstructionSiteStage* stage = manager.Site()->CurrentStage();
  if (!stage) return;
  showCompleted_ = stage->IsBuildDone && !stage->IsCompleted;
  showBuildable_ = !stage->IsBuilding() && !stage->IsBuildDone && stage->IsAffordable();
}

// ---- what it hears

void ConstructionNotification::OnEnable() {
  AUINotification::OnEnable();
  Updater::Register(this);
  Recalc();
  if (supervisorNoti) supervisorNoti->DataChanged.Set<&ConstructionNotification::OnSupervisorNoti>(this);
}
void ConstructionNotification::OnDisable() {
  AUINotification::OnDisable();
  Updater::Unregister(this);
  if (supervisorNoti) supervisorNoti->DataChanged.Remove<&ConstructionNotification::OnSupervisorNoti>(this);
}
void ConstructionNotification::DoUpdate(float /*dt*/, ElbrinExtra::UpdateType /*updateType*/,
                                        bool /*realtime*/) {
  if (recalcQueued_) Recalc();
}

void ConstructionNotification::ResetListeners(bool remove, bool add) {
  using Self = ConstructionNotification;
  AUINotification::ResetListeners(remove, add);
  ::ConstructionManager* manager = ConstructionManager();
  if (!manager) return;
  Connect<&Self::OnBlueprintChanged>(manager->OnAnyBlueprintChanged, this, remove, add);
  Connect<&Self::QueueRecalc>(manager->OnOrderListChanged, this, remove, add);
  Connect<&Self::OnResourceChanged>(manager->OnResourceChanged, this, remove, add);
  Connect<&Self::OnConstructionChanged>(manager->OnConstructionStateChanged, this, remove, add);
  Connect<&Self::QueueRecalc>(manager->OnSiteChanged, this, remove, add);
  ConstructionSite* site = manager->Site();
  if (site) Connect<&Self::QueueRecalc>(site->OnStatusChanged, this, remove, add);
  ConstructionSupervisor* saver = manager->Supervisor_Resource();
  if (saver) Connect<&Self::OnSupervisorChanged>(saver->OnChanged, this, remove, add);
  Connect<&Self::OnWorldChanged>(World()->OnChanged, this, remove, add);
}

void ConstructionNotification::OnWorldChanged(::World& /*world*/, std::int32_t what) {
  if (what & ~static_cast<std::int32_t>(::World::ChangeFlag::Gold)) QueueRecalc();
}
