/*
 * Works out the rectangle that notches leave free, and keeps the one shared Screen.
 */
#include "engine/platform/Screen.h"

#include "engine/object/Static.h"

namespace engine {

Rect Screen::SafeArea() const {
  return Rect::Between(glm::vec2(covered.x, covered.y), glm::vec2(width - covered.z, height - covered.w));
}

Screen& Screen::Current() { return Static<Screen>(); }

}  // namespace engine
