#pragma once
#include "commerce/orders/Supervisor.h"
#include "ui/framework/popups/Popup.h"

/// The supervisors of sales. Their cards stand in the layout, and answer while the popup is there.
class SaleSupervisorsPopup : public Corvane::Popup {
  DESCRIBED(SaleSupervisorsPopup, Corvane::Popup)

 public:
  /// Where more of their cards are.
  void OnGetSalesSupPressed();

 protected:
  void OnShown() override;
  void OnBeginDismiss(bool animated, float duration) override;

 private:
  void OnSupervisorViewClick(Supervisor* supervisor);
};
