/*
 * Opens an SDL window with an OpenGL context, and keeps Screen and the InputFeed in step with it.
 * Update drains the event queue into Take, which feeds the input and notes closing, focus and
 * size. After the drawing, Show swaps the picture and Rest limits the pace. SDL, the OpenGL
 * attributes, the window and the context must be set up in this order.
 */
#include "engine/platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "engine/platform/Screen.h"

namespace engine {
namespace {

constexpr double kFrame = 1 / 60.5;  // a display of 60 may be a little fast

[[noreturn]] void FailToOpen(const std::string& what) {
  // The reason is read first, since shutting SDL down may replace it. No destructor runs for a
  // constructor that throws, so the shutdown has to happen here.
  const std::string why = SDL_GetError();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  throw std::runtime_error(what + ": " + why);
}

/// An upright phone that leaves some of the desktop free.
glm::ivec2 PhoneSize() {
  SDL_Rect free{0, 0, 1080, 1920};
  SDL_GetDisplayUsableBounds(0, &free);
  // Each product comes before its division, as 9 / 10 alone is 0. With 1920 by 1040 free, the
  // height is the lesser of 936 and 3413, and the width 526.
  const int height = std::min(free.h * 9 / 10, free.w * 16 / 9);
  return {height * 9 / 16, height};
}

}  // namespace

bool Window::IsPossible() {
  // Wayland would complain that it has no folder, also to whoever has no display at all.
  if (!std::getenv("XDG_RUNTIME_DIR")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,KMSDRM");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const std::string driver = SDL_GetCurrentVideoDriver();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return driver != "dummy" && driver != "offscreen" && driver != "evdev";
}

Window::Window(const std::string& title, glm::ivec2 pixels) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is a finger
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) FailToOpen("There is no display");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  const glm::ivec2 size = pixels.x > 0 ? pixels : PhoneSize();
  window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window_) FailToOpen("There is no window");
  context_ = SDL_GL_CreateContext(window_);
  if (!context_) {
    SDL_DestroyWindow(window_);
    FailToOpen("There is no OpenGL 3.3");
  }
  SDL_SetWindowMinimumSize(window_, 240, 240);
  SDL_GL_SetSwapInterval(1);
  SDL_StartTextInput();
  Measure();
}

Window::~Window() {
  SDL_GL_DeleteContext(context_);
  SDL_DestroyWindow(window_);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Measure() {
  glm::ivec2 points, pixels;
  SDL_GetWindowSize(window_, &points.x, &points.y);
  SDL_GL_GetDrawableSize(window_, &pixels.x, &pixels.y);
  // The last size stays, so that Screen::Aspect has no zero to divide by.
  if (points.x <= 0 || points.y <= 0 || pixels.x <= 0 || pixels.y <= 0) return;  // minimised
  Screen::Current() = {pixels.x, pixels.y};
  feed_.SetSize(points, pixels);
}

bool Window::Update() {
  for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
  return isOpen_;
}

// With nullptr the event stays in the queue, where Update finds it.
void Window::Wait() { SDL_WaitEventTimeout(nullptr, 500); }  // signals are no events

void Window::Take(const SDL_Event& event) {
  feed_.Take(event);
  if (event.type == SDL_QUIT) isOpen_ = false;
  if (event.type != SDL_WINDOWEVENT) return;
  switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      Measure();
      wantsPicture_ = true;
      break;
    case SDL_WINDOWEVENT_EXPOSED:
      wantsPicture_ = true;
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
    case SDL_WINDOWEVENT_MINIMIZED:
      isLeft_ = true;
      // Keys may be let go while another window has the focus, and this one would not hear of it.
      feed_.ReleaseAll();
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      isLeft_ = false;
      break;
  }
}

void Window::Show() {
  SDL_GL_SwapWindow(window_);
  wantsPicture_ = false;
}

// If the last frame was due at 10.000 and it is 10.010 now, this one is due at about 10.0165 and
// sleeps 6 ms. After a long pause the due time is moved up to one frame ago: there is no sleep,
// and no burst of frames to catch up.
void Window::Rest() {
  const auto now = [] {
    return static_cast<double>(SDL_GetPerformanceCounter()) /
           static_cast<double>(SDL_GetPerformanceFrequency());
  };
  // Counted from when the last one was due, so that a display of 75 shows 60, and not every second one.
  due_ = std::max(due_ + kFrame, now() - kFrame);
  if (const double early = due_ - now(); early > 0) SDL_Delay(static_cast<std::uint32_t>(early * 1000));
}

}  // namespace engine
