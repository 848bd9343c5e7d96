#pragma once
#include <optional>

#include "screens/supervisors/SupervisorListData.h"
#include "ui/framework/LifeCycleView.h"
#include "utility/runtime/ObjectExtensions.h"

class SupervisorView;
namespace engine {
class ScrollRect;
}

/// Some supervisors side by side.
class SupervisorListView : public Corvane::LifeCycleView<SupervisorListData> {
  DESCRIBED(SupervisorListView, Corvane::LifeCycleView<SupervisorListData>)

 public:
  /// Also those that wait for another use.
  const std::vector<engine::Ref<SupervisorView>>& SupViews() const;
  void Setup(const engine::Value& data) override;

 protected:
  void Listen(bool listen) override;

 private:
  void OnSupervisorChanged(Corvane::Idle::Upgradable& /*changed*/) { TriggerChanged(FlagUpgrade); }

  mutable ElbrinExtra::ObjectExtensions::CachedList<SupervisorView> supViews_;
};

/// Lists the supervisors of one type and scope in the current world for as long as it is enabled.
class SupervisorListView_Auto : public Corvane::LifeCycleView<SupervisorListData_Auto> {
  DESCRIBED(SupervisorListView_Auto, Corvane::LifeCycleView<SupervisorListData_Auto>)

 public:
  engine::Ref<engine::ScrollRect> scrollRect;  // may be none
  SupervisorType supervisorType{};
  SupervisorScope supervisorScope{};
  bool autoShowPopup = false;  // a press opens the popup, and tells nobody
  engine::Event<Supervisor*> OnSupervisorViewPressed;

  const std::vector<engine::Ref<SupervisorView>>& SupViews() const { return supViews_; }
  virtual std::shared_ptr<SupervisorListData_Auto> NewData() const;
  /// Where more of their cards are.
  void OnHireMorePressed();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnSupervisorClicked(Supervisor* supervisor);

  std::vector<engine::Ref<SupervisorView>> supViews_;
};

/// The same for the workshop.
class SupervisorListView_Auto_Cons : public SupervisorListView_Auto {
  DESCRIBED(SupervisorListView_Auto_Cons, SupervisorListView_Auto)

 public:
  std::vector<ConstructionEffect> constructionEffects;

  std::shared_ptr<SupervisorListData_Auto> NewData() const override;
};
