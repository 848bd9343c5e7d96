#include "engine/platform/Screen.h"

#include "engine/object/Static.h"

namespace engine {

Screen& Screen::Current() { return Static<Screen>(); }

}  // namespace engine
