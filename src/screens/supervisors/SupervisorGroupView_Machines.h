#pragma once
#include "screens/supervisors/SupervisorListView.h"

class IndoorManager;
class MachineData;

/// The supervisors of the machines in the current world: those of the peelers, and those of the first, second
/// ... machine of each line.
class SupervisorGroupView_Machine_Data : public engine::Object {
  DESCRIBED(SupervisorGroupView_Machine_Data, engine::Object)

 public:
  using Supervisors = std::vector<Supervisor*>;

  SupervisorGroupView_Machine_Data();

  Corvane::Idle::World* World() const { return world_; }
  ::IndoorManager* IndoorManager() const;
  const Supervisors& PreprocessSupervisors() const { return preprocessSupervisors_; }
  const std::vector<Supervisors>& ChainSupervisors() const { return chainSupervisors_; }
  std::shared_ptr<SupervisorListData> DebarkingSupervisorsList() const;
  std::shared_ptr<SupervisorListData> CantingSupervisorsList() const { return Stage(0); }
  std::shared_ptr<SupervisorListData> MillingSupervisorsList() const { return Stage(1); }
  std::shared_ptr<SupervisorListData> SandingSupervisorsList() const { return Stage(2); }

  /// As it was when the list was last refreshed.
  bool IsThereAnyCanUpgrade() const { return isThereAnyCanUpgrade_; }
  void RefreshList();

 private:
  std::shared_ptr<SupervisorListData> Stage(std::size_t position) const;

  Corvane::Idle::World* world_;  // an asset, as the supervisors are
  Supervisors preprocessSupervisors_;
  std::vector<Supervisors> chainSupervisors_;
  bool isThereAnyCanUpgrade_ = false;
};

/// Their cards, for as long as it is enabled.
class SupervisorGroupView_Machines : public Corvane::LifeCycleView<SupervisorGroupView_Machine_Data> {
  DESCRIBED(SupervisorGroupView_Machines, Corvane::LifeCycleView<SupervisorGroupView_Machine_Data>)

 public:
  engine::Ref<engine::ScrollRect> scrollRect;
  engine::Event<Supervisor*> OnSupervisorViewPressed;

  const std::vector<engine::Ref<SupervisorListView>>& ListViews() const;
  const std::vector<MachineData*>& AllMachines() const { return allMachines_; }
  /// Where more of their cards are.
  void OnHireMorePressed();

  void OnEnable() override;
  void OnDisable() override;

  void OnClickEventInvoked(Supervisor* supervisor) { OnSupervisorViewPressed(supervisor); }
  void OnSupervisorChanged(Corvane::Idle::Upgradable& changed);
  void OnSupervisorUnlocked();

 private:
  void FollowCards(bool listen);

  mutable ElbrinExtra::ObjectExtensions::CachedList<SupervisorListView> listViews_;
  std::vector<MachineData*> allMachines_;
};
