#pragma once
#include "commerce/orders/Supervisor.h"
#include "ui/framework/popups/Popup.h"

class MachineData;
class SupervisorGroupView_Machine_Data;
namespace Corvane {
class SubViewList;
}

/// The supervisors of the machines, by what these do.
class SupervisorsPopup : public Corvane::Popup {
  DESCRIBED(SupervisorsPopup, Corvane::Popup)

 public:
  engine::Ref<Corvane::SubViewList> debarkingSupervisorsSubViewList, cantingSupervisorsSubViewList,
      millingSupervisorsSubViewList, sandingSupervisorsSubViewList;

  SupervisorGroupView_Machine_Data* Data() const { return data_.get(); }
  const std::vector<MachineData*>& AllMachines() const { return allMachines_; }
  /// Where more of their cards are.
  void OpenShop();
  void ScrollTo(Supervisor* supervisor);

  void OnClickEventInvoked(Supervisor* supervisor);
  void OnSupervisorChanged(Corvane::Idle::Upgradable& changed);
  void OnSupervisorUnlocked();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;

 private:
  std::vector<Corvane::SubViewList*> Lists() const;
  void Setup(std::shared_ptr<SupervisorGroupView_Machine_Data> data);
  void FollowCards(bool listen);

  std::shared_ptr<SupervisorGroupView_Machine_Data> data_;
  std::vector<MachineData*> allMachines_;
};
