#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/platform/InputFeed.h"

struct SDL_Window;

namespace engine {

/// The game's place on the desktop. While it lives, this thread can draw with OpenGL 3.3, the Screen has its
/// size, and the Input learns what the player does.
class Window {
 public:
  /// Whether there is a desktop at all.
  static bool IsPossible();

  /// By default a phone held upright, as large as it fits. Throws when there is no OpenGL 3.3.
  explicit Window(const std::string& title, glm::ivec2 pixels = {0, 0});
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  /// Takes in what has happened since the last call. False once the player has closed it.
  bool Update();
  /// Sleeps until something happens, or half a second.
  void Wait();
  /// Minimised, or the player works elsewhere.
  bool IsLeft() const { return isLeft_; }
  /// The desktop has lost what it showed.
  bool WantsPicture() const { return wantsPicture_; }
  /// Brings what was drawn to the player's eyes.
  void Show();
  /// Lets a frame take its time, shown or not: nobody needs more than 60 a second.
  void Rest();

 private:
  void Measure();
  void Take(const union SDL_Event& event);

  SDL_Window* window_ = nullptr;
  void* context_ = nullptr;
  InputFeed feed_;
  bool isOpen_ = true, isLeft_ = false, wantsPicture_ = false;
  double due_ = 0;  // when this frame was to end, in seconds
};

}  // namespace engine
