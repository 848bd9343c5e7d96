#pragma once
#include <string>

#include "screens/orders/AOrderSection.h"

class StorageSupervisor;
namespace Corvane::Idle {
class Upgradable;
}

/// How the orders stand that the manager of the warehouse finds by himself, or what he lacks for it.
class OrderSub_AutoInfo : public AOrderSection {
  DESCRIBED(OrderSub_AutoInfo, AOrderSection)

 public:
  StorageSupervisor* Supervisor() const;
  bool SupervisorAvailable() const;
  bool SupervisorUnlocked() const;
  bool AutoInfoVisible() const { return SupervisorAvailable(); }
  bool IsNeeded() const override { return SupervisorAvailable(); }

  bool CanAuto() const;
  bool HasAuto() const;
  // One of these.
  bool AutoOff() const { return !CanAuto() && !HasAuto(); }
  bool AutoWaiting() const { return CanAuto() && !HasAuto(); }
  bool AutoProcessing() const;
  bool AutoQueued() const;
  float AutoTimeLeft() const;  // seconds until he finds one; negative while he does not look

  bool ShowLevelRequired() const;
  std::int32_t AutoLevelRequired() const;
  std::string AutoRequireText() const;
  std::string TitleText() const;  // who he is, and what he does
  std::string StateText() const;

  void OnOrdersChanged();
  void OnSupervisorPressed();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnSupervisorChanged(Corvane::Idle::Upgradable& supervisor);
};
