#include "engine/platform/InputFeed.h"

#include <SDL_events.h>

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/platform/Clipboard.h"

namespace engine {
namespace {

constexpr std::int64_t kFree = -1;

Key KeyOf(SDL_Keycode code) {
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_SPACE:
      return Key::Space;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    case SDLK_w:
      return Key::W;
    case SDLK_a:
      return Key::A;
    case SDLK_s:
      return Key::S;
    case SDLK_d:
      return Key::D;
    default:
      return Key::Count;
  }
}

}  // namespace

void InputFeed::SetSize(glm::vec2 points, glm::vec2 pixels) {
  points_ = points;
  pixels_ = pixels;
}

glm::vec2 InputFeed::ToPixels(float x, float y) const {
  const glm::vec2 part = glm::vec2(x, y) / points_;
  return glm::vec2(part.x, 1 - part.y) * pixels_;
}

/// The number that the finger has, or else the smallest free one.
int InputFeed::FingerFor(std::int64_t touch) {
  auto place = std::find(touches_.begin(), touches_.end(), touch);
  if (place == touches_.end()) place = std::find(touches_.begin(), touches_.end(), kFree);
  if (place == touches_.end()) place = touches_.insert(place, kFree);
  *place = touch;
  return static_cast<int>(place - touches_.begin());
}

void InputFeed::Take(const SDL_Event& event) {
  Input& input = Input::Current();
  const auto mouse = [this](int x, int y) {
    return ToPixels(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
  };
  const SDL_TouchFingerEvent& touch = event.tfinger;
  const glm::vec2 touched = glm::vec2(touch.x, 1 - touch.y) * pixels_;  // these come as parts of the window
  switch (event.type) {
    case SDL_MOUSEMOTION:
      input.Move(mouse(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      mouseIsDown_ = true;
      input.Press(mouse(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      mouseIsDown_ = false;
      input.Release();
      break;
    case SDL_MOUSEWHEEL:
      input.Scroll({event.wheel.preciseX, event.wheel.preciseY});
      break;
    case SDL_FINGERDOWN:
      input.Press(touched, FingerFor(touch.fingerId));
      break;
    case SDL_FINGERMOTION:
      input.Move(touched, FingerFor(touch.fingerId));
      break;
    case SDL_FINGERUP: {
      const int finger = FingerFor(touch.fingerId);
      input.Release(finger);
      touches_[static_cast<std::size_t>(finger)] = kFree;
      break;
    }
    case SDL_KEYDOWN:
      if (event.key.keysym.sym == SDLK_v && event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) {
        input.Type(ClipboardText());
      } else if (const Key key = KeyOf(event.key.keysym.sym); key != Key::Count) {
        input.PressKey(key);
      }
      break;
    case SDL_KEYUP:
      if (const Key key = KeyOf(event.key.keysym.sym); key != Key::Count) input.ReleaseKey(key);
      break;
    case SDL_TEXTINPUT:
      input.Type(event.text.text);
      break;
  }
}

void InputFeed::ReleaseAll() {
  Input& input = Input::Current();
  if (mouseIsDown_) input.Release();
  mouseIsDown_ = false;
  for (std::size_t i = 0; i < touches_.size(); ++i) {
    if (touches_[i] != kFree) input.Release(static_cast<int>(i));
  }
  touches_.clear();
  for (int key = 0; key < static_cast<int>(Key::Count); ++key) input.ReleaseKey(static_cast<Key>(key));
}

}  // namespace engine
