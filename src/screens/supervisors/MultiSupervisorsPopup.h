#pragma once
#include "commerce/orders/Supervisor.h"
#include "ui/framework/popups/Popup.h"

class SupervisorGroupView_Machines;
class SupervisorListView_Auto;
class SupervisorView;
class TutorialPhaseView;
namespace ElbrinExtra::UI {
class UITabGroup;
}

/// All supervisors, on a tab for each kind. It opens with the name of a tab, or with a supervisor, to whom it
/// leads.
class MultiSupervisorsPopup : public Corvane::Popup {
  DESCRIBED(MultiSupervisorsPopup, Corvane::Popup)

 public:
  engine::Ref<TutorialPhaseView> tutPhaseView;  // may be none
  engine::Ref<SupervisorListView_Auto> supList_Sales, supList_Storages, supList_Vehicles;

  SupervisorListView_Auto* SupList_Sales() const { return supList_Sales.Get(); }
  SupervisorListView_Auto* SupList_Storages() const { return supList_Storages.Get(); }
  SupervisorListView_Auto* SupList_Vehicles() const { return supList_Vehicles.Get(); }
  SupervisorGroupView_Machines* SupGroup() const;
  ElbrinExtra::UI::UITabGroup* TabGroup() const;

  /// Leads to the one of the first peeler. The next press on a card ends it.
  void OnBizUpgradeTut();
  void OnSupervisorViewPressed(Supervisor* supervisor);

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnShown() override;
  void OnDismissed() override;

 private:
  struct Place;
  Place FindPlace(Supervisor& supervisor) const;
  void OfferTabs();
  void ShowTab(const std::string& id);
  /// The card, or null. It moves nothing in less than no time.
  SupervisorView* Focus(Supervisor& supervisor, float duration);
  void ListenToCards(bool listen);
  Supervisor* FirstToHire() const;
  void SetTutting(bool isTutting);

  mutable engine::Ref<SupervisorGroupView_Machines> supGroup_;
  mutable engine::Ref<ElbrinExtra::UI::UITabGroup> tabGroup_;
  bool isTutting_ = false, fullyShown_ = false;
};
