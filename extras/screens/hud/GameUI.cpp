#include "screens/hud/GameUI.h"

#include "engine/reflect/Describe.h"

DESCRIBE(GameUI) { type.Method<&GameUI::OnRestartPressed>("OnRestartPressed"); }
