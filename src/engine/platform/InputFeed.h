#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

union SDL_Event;

namespace engine {

/// Tells the Input what the window system says about mouse, fingers and keys. Pasting counts as typing.
class InputFeed {
 public:
  /// Of the window: as the system counts, and in pixels.
  void SetSize(glm::vec2 points, glm::vec2 pixels);
  void Take(const SDL_Event& event);
  /// Everybody lets go, as when the window is left.
  void ReleaseAll();

 private:
  glm::vec2 ToPixels(float x, float y) const;  // from points
  int FingerFor(std::int64_t touch);

  glm::vec2 points_{1}, pixels_{1};
  bool mouseIsDown_ = false;
  std::vector<std::int64_t> touches_;  // by the number of the finger; kFree where there is none
};

}  // namespace engine
