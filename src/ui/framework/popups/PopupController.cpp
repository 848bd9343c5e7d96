#include "ui/framework/popups/PopupController.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(PopupController) { type.Method<&PopupController::ShowQuitGamePopup>("ShowQuitGamePopup"); }
DESCRIBE(OfflinePopupController) {}
DESCRIBE(WorldTransitionPopupController) {}
DESCRIBE(SystemPopupController) {}

}  // namespace Corvane
