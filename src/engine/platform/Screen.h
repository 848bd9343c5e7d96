#pragma once
#include <glm/vec4.hpp>

#include "engine/base/Rect.h"

namespace engine {

/// The part of the display that the game has, in pixels. Without a window it is a phone held upright.
struct Screen {
  int width = 1080, height = 1920;
  glm::ivec4 covered{0};  // by notches and round corners: so much at the left, bottom, right and top

  /// The rest, from the lower left corner.
  Rect SafeArea() const;
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
  /// That of the running game. The window sets it.
  static Screen& Current();
  bool operator==(const Screen&) const = default;
};

}  // namespace engine
