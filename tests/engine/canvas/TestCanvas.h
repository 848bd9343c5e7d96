#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"
#include "engine/input/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

/// A game with a canvas on a screen of 1080 x 1920, where a unit is a pixel, and a finger to touch it with.
class TestCanvas : public TestRuntime {
 public:
  TestCanvas() { engine::Screen::Current() = {1080, 1920}; }

  /// A rectangle by its middle and its size, counted from the middle of the parent: the canvas, if none is
  /// given.
  engine::RectTransform& AddRect(glm::vec2 middle, glm::vec2 size, engine::SceneObject* parent = nullptr) {
    engine::SceneObject* object = engine::Spawn("rect", parent ? parent : &canvas->Owner());
    auto& rect = engine::RectTransform::Need(*object);
    rect.SetAnchoredPosition(middle);
    rect.SetSizeDelta(size);
    return rect;
  }
  engine::Image& AddImage(glm::vec2 middle, glm::vec2 size, engine::SceneObject* parent = nullptr) {
    return *AddRect(middle, size, parent).Owner().Add<engine::Image>();
  }

  // Fingers go by points counted from the middle of the screen; each call takes a frame.
  void Press(glm::vec2 at, int finger = 0) {
    engine::Input::Current().Press(at + kMiddle, finger);
    Step(kFrame);
  }
  void Move(glm::vec2 to, int finger = 0) {
    engine::Input::Current().Move(to + kMiddle, finger);
    Step(kFrame);
  }
  void Release(int finger = 0) {
    engine::Input::Current().Release(finger);
    Step(kFrame);
  }
  void Tap(glm::vec2 at) {
    Press(at);
    Release();
  }
  void Drag(glm::vec2 from, glm::vec2 to) {
    Press(from);
    for (int i = 1; i <= 4; ++i) Move(from + (to - from) * (static_cast<float>(i) / 4));
    Release();
  }

  static constexpr float kFrame = 0.02f;
  static constexpr glm::vec2 kMiddle{540, 960};
  engine::Canvas* canvas = Spawn<engine::Canvas>("canvas");
};
