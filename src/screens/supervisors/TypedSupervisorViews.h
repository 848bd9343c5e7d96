#pragma once
#include "commerce/orders/LegendarySupervisor.h"
#include "commerce/orders/StorageSupervisor.h"
#include "commerce/orders/VehicleSupervisor.h"
#include "screens/supervisors/SupervisorView.h"
#include "workshop/ConstructionSupervisor.h"

/// The card of one kind of supervisors. It takes others as well, but has nothing to say of them.
template <class T> class SupervisorView_Typed : public SupervisorView {
  DESCRIBED_TEMPLATE(SupervisorView_Typed, SupervisorView) {
    type.template Property<&SupervisorView_Typed::TypedSupervisor>("TypedSupervisor");
  }

 public:
  T* TypedSupervisor() const { return dynamic_cast<T*>(Data()); }
  bool HasData() const override { return TypedSupervisor(); }
};

class SupervisorView_Legend : public SupervisorView_Typed<LegendarySupervisor> {
  DESCRIBED(SupervisorView_Legend, SupervisorView_Typed<LegendarySupervisor>)
};

/// Also shows whether he finds customers by himself, and lets the player forbid it.
class SupervisorView_Storage : public SupervisorView_Typed<StorageSupervisor> {
  DESCRIBED(SupervisorView_Storage, SupervisorView_Typed<StorageSupervisor>)

 public:
  bool HasAutoOrderAbility() const { return HasData() && TypedSupervisor()->HasAutoOrderAbility(); }
  bool CanAutoOrder() const { return HasData() && TypedSupervisor()->CanAutoOrder(); }
  bool CanToggleAuto() const { return HasAutoOrderAbility() && TypedSupervisor()->HasToggleFeature(); }
  bool AutoToggleState() const { return HasData() && TypedSupervisor()->AutoOrderToggle; }
  void SetAutoToggleState(bool on);
  std::string AutoOrderRequirementString() const;
  void OnTogglePressed();

  bool VisibleRequirement() const override { return true; }
  std::string RequirementString() const override { return StatisticsRequirement(); }
};

/// Also shows whether his vehicles need no waking.
class SupervisorView_Vehicle : public SupervisorView_Typed<VehicleSupervisor> {
  DESCRIBED(SupervisorView_Vehicle, SupervisorView_Typed<VehicleSupervisor>)

 public:
  bool CanAutoMove() const { return HasData() && TypedSupervisor()->CanAutoMove(); }
  std::string AutoMoveRequirementString() const;
  /// That his drivers stay awake, or will.
  std::string WakingText() const;

  bool VisibleRequirement() const override { return true; }
  std::string RequirementString() const override { return StatisticsRequirement(); }
};

/// Also shows how much the storages of the workshop hold.
class SupervisorView_Construction : public SupervisorView_Typed<ConstructionSupervisor> {
  DESCRIBED(SupervisorView_Construction, SupervisorView_Typed<ConstructionSupervisor>)

 public:
  ConstructionSupervisor* ConSup() const { return TypedSupervisor(); }
  // None for any other supervisor.
  std::optional<std::string> ValueText_TimbrexCapacity() const;
  std::optional<std::string> NextLevelValueText_TimbrexCapacity() const;
  std::optional<std::string> ValueText_NailCapacity() const;
  std::optional<std::string> NextLevelValueText_NailCapacity() const;
  std::optional<std::string> ValueText_PaintCapacity() const;
  std::optional<std::string> NextLevelValueText_PaintrCapacity() const;
  /// His value is a factor, of which only the difference to 1 is shown.
  bool UseOffset() const;

 private:
  std::optional<std::string> Text(SecuredDouble (ConstructionSupervisor::*capacity)() const) const;
};
