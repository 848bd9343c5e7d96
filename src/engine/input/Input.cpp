#include "engine/input/Input.h"

#include <algorithm>

#include "engine/object/Static.h"
#include "engine/scene/Runtime.h"

namespace engine {

Input& Input::Current() { return Static<Input>(); }

Input::Input() { Runtime::Current().Input.Add<&Input::BeginFrame>(this); }

void Input::Press(glm::vec2 at, int finger) { news_.push_back({What::Press, finger, at, {}}); }
void Input::Move(glm::vec2 to, int finger) { news_.push_back({What::Move, finger, to, {}}); }
void Input::Release(int finger) { news_.push_back({What::Release, finger, {}, {}}); }
void Input::Scroll(glm::vec2 by) { news_.push_back({What::Scroll, 0, by, {}}); }
void Input::PressKey(Key key) { news_.push_back({What::KeyDown, static_cast<int>(key), {}, {}}); }
void Input::ReleaseKey(Key key) { news_.push_back({What::KeyUp, static_cast<int>(key), {}, {}}); }
void Input::Type(std::string_view text) { news_.push_back({What::Type, 0, {}, std::string(text)}); }

const Finger* Input::Find(int finger) const {
  const auto found =
      std::find_if(fingers_.rbegin(), fingers_.rend(), [finger](const Finger& f) { return f.id == finger; });
  return found == fingers_.rend() ? nullptr : &*found;
}

Finger* Input::FindDown(int finger) {
  const Finger* found = Find(finger);
  return found && found->IsDown() ? const_cast<Finger*>(found) : nullptr;
}

void Input::NoteInterface(int finger, bool isOver) {
  for (Finger& f : fingers_) {
    if (f.id != finger) continue;
    f.isOverInterface = isOver;
    if (f.phase == FingerPhase::Down) f.beganOverInterface = isOver;
  }
}

void Input::LetOnlyDrag(int finger) {
  if (Finger* found = FindDown(finger)) found->onlyDrags = true;
}

void Input::BeginFrame() {
  std::erase_if(fingers_, [](const Finger& f) { return !f.IsDown(); });
  for (Finger& f : fingers_) {
    f.phase = FingerPhase::Held;
    f.before = f.position;
    f.age += Time().realDelta;
  }
  for (KeyState& key : keys_) key.wentDown = key.wentUp = key.struck = false;
  wheel_ = {0, 0};
  typed_.clear();
  while (!news_.empty() && Take(news_.front())) news_.pop_front();
  const auto down =
      std::count_if(fingers_.begin(), fingers_.end(), [](const Finger& f) { return f.IsDown(); });
  for (Finger& f : fingers_) f.onlyDrags |= down > 1;
}

/// False when it must wait for the next frame, so that nobody misses a quick tap.
bool Input::Take(const News& news) {
  switch (news.what) {
    case What::Press:
      if (const Finger* last = Find(news.number)) return last->IsDown();  // a second press means nothing
      fingers_.push_back(
          {.id = news.number, .position = news.place, .before = news.place, .start = news.place});
      if (news.number == 0) {
        pointer_ = news.place;
        isPointing_ = false;
      }
      return true;
    case What::Move:
      if (Finger* finger = FindDown(news.number)) {
        if (finger->phase == FingerPhase::Down) return false;
        finger->phase = FingerPhase::Moved;
        finger->position = news.place;
      } else {
        isPointing_ |= news.number == 0;
      }
      if (news.number == 0) pointer_ = news.place;
      return true;
    case What::Release:
      if (Finger* finger = FindDown(news.number)) {
        if (finger->phase == FingerPhase::Down) return false;
        finger->phase = FingerPhase::Up;
      }
      return true;
    case What::Scroll:
      wheel_ += news.place;
      return true;
    case What::KeyDown:
    case What::KeyUp: {
      KeyState& key = keys_[news.number];
      const bool down = news.what == What::KeyDown;
      (down ? key.wentDown : key.wentUp) |= key.held != down;
      key.held = down;
      key.struck |= down;
      return true;
    }
    case What::Type:
      typed_ += news.text;
      return true;
  }
  return true;
}

}  // namespace engine
