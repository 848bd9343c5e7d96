#pragma once
#include <string>

#include "screens/orders/AOrderSection.h"

class ConstructionManager;
class ConstructionSupervisor;
namespace Corvane::Idle {
class Upgradable;
}

/// How the workshop gets its Timbrex from the factory.
class OrderSub_ConstructionInfo : public AOrderSection {
  DESCRIBED(OrderSub_ConstructionInfo, AOrderSection)

 public:
  bool ShowSection = false;
  // One of these, as long as there is a workshop.
  bool ShowInDelivery = false, ShowInQueue = false, ShowHasOrder = false;
  bool ShowWaitForSite = false, ShowReachedCapacity = false, ShowTimeLeft = false;
  std::string WaitingForSiteStage;  // its number, from 1
  bool RecalcQueued = false;        // however much has changed in a frame, it looks once
  engine::WiredEvent<> onAccepted;

  ::ConstructionManager* ConstructionManager() const;
  ConstructionSupervisor* Supervisor() const;  // that of its storage
  double TimeLeft() const;                     // seconds until it asks for more; -1 without a workshop
  std::string StateText() const;
  bool IsNeeded() const override { return ShowSection; }

  /// The workshop gets what it has asked for.
  void Accept();

  void OnOrdersChanged() { RecalcQueued = true; }
  void OnConstructionChanged() { RecalcQueued = true; }
  void OnSupervisorPressed() {}  // he has no page of his own here

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  void Recalc();
  bool WaitsForSite();
  void OnSupervisorChanged(Corvane::Idle::Upgradable& /*supervisor*/) { RecalcQueued = true; }
};
