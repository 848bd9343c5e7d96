#include "app/view/FirstPersonToggle.h"

#include "app/world/UniverseController.h"
#include "engine/reflect/Describe.h"

DESCRIBE(FirstPersonToggle) { type.Method<&FirstPersonToggle::Toggle>("Toggle"); }

void FirstPersonToggle::Toggle() {
  if (UniverseController* controller = UniverseController::Current()) controller->ToggleFirstPerson();
}
