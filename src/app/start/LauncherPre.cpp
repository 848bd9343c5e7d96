#include "app/start/LauncherPre.h"

#include "engine/canvas/Font.h"
#include "engine/reflect/Describe.h"

DESCRIBE(LauncherPre) { type.Field<&LauncherPre::fontsToClear>("fontsToClear"); }

void LauncherPre::Setup() {
  for (const auto& font : fontsToClear) font->ClearLetters();
}
