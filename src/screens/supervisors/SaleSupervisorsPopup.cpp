#include "screens/supervisors/SaleSupervisorsPopup.h"

#include "screens/store/ShopPopup.h"
#include "screens/supervisors/SupervisorView.h"

DESCRIBE(SaleSupervisorsPopup) {
  type.Method<&SaleSupervisorsPopup::OnGetSalesSupPressed>("OnGetSalesSupPressed");
}

void SaleSupervisorsPopup::OnShown() {
  for (SupervisorView* card : Owner().GetAllInChildren<SupervisorView>()) {
    card->RefreshRequirementVisibility();
    card->ClickEvent.Set<&SaleSupervisorsPopup::OnSupervisorViewClick>(this);
    card->RefreshUI();
  }
}

void SaleSupervisorsPopup::OnBeginDismiss(bool /*animated*/, float /*duration*/) {
  for (SupervisorView* card : Owner().GetAllInChildren<SupervisorView>()) {
    card->ClickEvent.Remove<&SaleSupervisorsPopup::OnSupervisorViewClick>(this);
  }
}

void SaleSupervisorsPopup::OnSupervisorViewClick(Supervisor* supervisor) {
  SupervisorView::ShowPopupOf(supervisor, true);
}

void SaleSupervisorsPopup::OnGetSalesSupPressed() { ShopPopup::ShowChests(ShopPopup::kBiz); }
