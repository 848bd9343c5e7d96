#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {
class Sprite;
}

namespace ElbrinExtra {

/// A ring of dots around its rectangle, which can travel clockwise.
class UIDashedOutline : public engine::Graphic {
  DESCRIBED(UIDashedOutline, engine::Graphic)

 public:
  engine::Ref<engine::Sprite> sprite;  // its top is in front
  float cornersRoundness = 0;
  float rotationSpeed = 0;               // turns in a second
  bool rotationInCircumference = false;  // units in a second instead
  glm::vec2 dotSize{10, 20};             // across and along
  bool useDotSpacing = false;            // as many as there is room for, in place of `dotCount`
  float dotSpacing = 0.5f;               // in lengths of a dot
  std::int32_t dotCount = 20;
  float rotationShift = 0;

  void ShiftRotation(float dt, bool rebuild);

  void Draw(engine::Pen& pen) override;
  void OnFrame() override;
};

}  // namespace ElbrinExtra
