#pragma once
#include <algorithm>

#include "engine/input/Input.h"

/// What the player does in this frame.
namespace ElbrinExtra::InputUtils {

inline bool IsPressing() {  // with the mouse or a finger
  const auto& fingers = engine::Input::Current().Fingers();
  return std::any_of(fingers.begin(), fingers.end(), [](const auto& finger) { return finger.IsDown(); });
}
inline bool GetKey(engine::Key code) { return engine::Input::Current().IsHeld(code); }
inline bool GetKeyDown(engine::Key code) { return engine::Input::Current().WentDown(code); }
inline bool GetKeyUp(engine::Key code) { return engine::Input::Current().WentUp(code); }

}  // namespace ElbrinExtra::InputUtils
