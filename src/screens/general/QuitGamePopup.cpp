#include "screens/general/QuitGamePopup.h"

#include "app/world/UniverseController.h"
#include "app/world/Utils.h"
#include "engine/reflect/Describe.h"

DESCRIBE(QuitGamePopup) {
  type.Method<&QuitGamePopup::QuitGame>("QuitGame");
  type.Method<&QuitGamePopup::No>("No");
}

void QuitGamePopup::QuitGame() {
  Dismiss(false);
  if (UniverseController* controller = UniverseController::Current()) controller->OnQuitGame();
  Utils::FinishActivity();
}
