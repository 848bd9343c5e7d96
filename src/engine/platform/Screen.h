#pragma once

namespace engine {

/// The part of the display that the game has, in pixels. Without a window it is a phone held upright.
struct Screen {
  int width = 1080, height = 1920;
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
  /// That of the running game. The window sets it.
  static Screen& Current();
};

}  // namespace engine
