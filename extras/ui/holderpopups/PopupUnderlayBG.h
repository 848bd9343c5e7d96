#pragma once
#include "ui/holderpopups/PopupController.h"

namespace ElbrinExtra::UI {

/// Lies below the popup on top, and tells how much there is to be seen of popups, to fade with them.
class PopupUnderlayBG : public engine::Component {
  DESCRIBED(PopupUnderlayBG, engine::Component)

 public:
  APopupController::ConfigEvents events;
  float CurrentVisibility() const { return currentVisibility_; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnControllerChanged(float visibility);
  APopupController* Controller() const;
  mutable engine::Ref<APopupController> controller_;
  float currentVisibility_ = 0;
};

}  // namespace ElbrinExtra::UI
