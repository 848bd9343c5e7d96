#include "ui/holderpopups/PopupUnderlayBG.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::UI {

DESCRIBE(PopupUnderlayBG) { type.Field<&PopupUnderlayBG::events>("events"); }

APopupController* PopupUnderlayBG::Controller() const {
  return ObjectExtensions::AutoGetParentAndCache(this, controller_, true);
}

void PopupUnderlayBG::OnEnable() {
  APopupController* controller = Controller();
  if (controller) {
    controller->events.onVisibilityChanged.Set<&PopupUnderlayBG::OnControllerChanged>(this);
  }
  currentVisibility_ = controller ? controller->TotalVisibility() : 0;
  events.onVisibilityChanged(currentVisibility_);
}
void PopupUnderlayBG::OnDisable() {
  if (APopupController* controller = Controller()) {
    controller->events.onVisibilityChanged.Remove<&PopupUnderlayBG::OnControllerChanged>(this);
  }
}
void PopupUnderlayBG::OnControllerChanged(float visibility) {
  if (visibility == currentVisibility_) return;
  currentVisibility_ = visibility;
  events.onVisibilityChanged(visibility);
}

}  // namespace ElbrinExtra::UI
