#pragma once
#include <vector>

#include "commerce/orders/Supervisor.h"
#include "screens/common/AUINotification.h"

/// Lit while somebody of these types can be unlocked or upgraded.
class SupervisorButtonNoti : public AUINotification {
  DESCRIBED(SupervisorButtonNoti, AUINotification)

 public:
  std::vector<SupervisorType> supervisorTypes;
  ::SupervisorScope SupervisorScope{};

  // None without a world.
  const std::vector<Supervisor*>& Supervisors() const { return supervisors_; }
  const std::vector<MachineData*>& Machines() const { return machines_; }

  bool HasSupervisors() const { return !supervisors_.empty(); }
  bool CanUnlockAny() const;
  bool CanUpgradeAny() const;
  bool ShouldShowNoti() const { return CanUnlockAny() || CanUpgradeAny(); }

 protected:
  void OnWorldSet() override;
  void ResetListeners(bool remove, bool add) override;

 private:
  void OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t /*what*/) { RebindAll(); }

  // Assets, which live as long as their world.
  std::vector<Supervisor*> supervisors_;
  std::vector<MachineData*> machines_;
};
