#pragma once
#include "model/values/ResourceAmount.h"
#include "screens/common/AUINotification.h"
#include "utility/runtime/IUpdatee.h"

class Blueprint;
class Construction;
class ConstructionManager;
class SupervisorButtonNoti;
namespace Corvane::Idle {
class Upgradable;
}

/// The badge of the workshop. One of these at most: something is finished; something can be built or bought;
/// somebody wants a house.
class ConstructionNotification : public AUINotification, public ElbrinExtra::IUpdatee {
  DESCRIBED(ConstructionNotification, AUINotification)

 public:
  engine::Ref<SupervisorButtonNoti> supervisorNoti;  // counts as something to buy; may be none

  /// That of the current world, or null.
  ::ConstructionManager* ConstructionManager() const;
  bool ShowCompleted() const { return showCompleted_; }
  bool ShowBuildable() const { return showBuildable_; }
  bool ShowPendings() const { return showPendings_; }
  std::int32_t PendingCount() const { return pendingCount_; }  // of those who want a house
  /// What somebody should look at: those, or the one thing that is finished.
  std::int32_t WaitingCount() const { return showPendings_ ? pendingCount_ : showCompleted_; }
  bool HasWorkshop() const { return ConstructionManager(); }
  bool RecalcQueued() const { return recalcQueued_; }

  void Recalc();
  /// In the next frame: however much has changed by then, it looks once.
  void QueueRecalc() { recalcQueued_ = true; }

  /// "default", "dynamic", "interval"
  const std::vector<std::string>& BindingFilters() const override;
  void DoUpdate(float dt, ElbrinExtra::UpdateType updateType, bool realtime) override;
  void OnEnable() override;
  void OnDisable() override;

 protected:
  void OnWorldSet() override { Recalc(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  void LookAtWorkshop(const ::ConstructionManager& manager);
  void LookAtSite(const ::ConstructionManager& manager);

  void OnBlueprintChanged(Blueprint& /*blueprint*/) { QueueRecalc(); }
  void OnResourceChanged(ResourceType /*resource*/, double /*amount*/) { QueueRecalc(); }
  void OnConstructionChanged(Construction& /*construction*/) { QueueRecalc(); }
  void OnSupervisorChanged(Corvane::Idle::Upgradable& /*supervisor*/) { QueueRecalc(); }
  void OnSupervisorNoti(IDataProvider& /*noti*/, std::int32_t /*mask*/, const engine::Value& /*data*/) {
    QueueRecalc();
  }
  void OnWorldChanged(Corvane::Idle::World& world, std::int32_t what);

  bool recalcQueued_ = false, showPendings_ = false, showBuildable_ = false, showCompleted_ = false;
  std::int32_t pendingCount_ = 0;
};
