#include "ui/framework/popups/PopupController.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(PopupController) { type.Method<&PopupController::ShowQuitGamePopup>("ShowQuitGamePopup"); }
DESCRIBE(OfflinePopupController) {}
DESCRIBE(WorldTransitionPopupController) {}
DESCRIBE(SystemPopupController) {}

void PopupController::ShowSupervisorPopup(engine::Object* supervisor, bool showNavigation, bool animated) {
  ShowNamed("SupervisorPopup", engine::Make<SupervisorPopupData>(supervisor, showNavigation), false, true,
            animated);
}

}  // namespace Corvane
