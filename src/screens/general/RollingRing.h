#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// What stands on a wheel and passes by as it turns, clockwise. Its children, whose pivots lie in the middle
/// of the wheel, are copied in turn until they stand all around.
class RollingRing : public engine::Component {
  DESCRIBED(RollingRing, engine::Component)

 public:
  std::int32_t count = 12;
  float speed = 10;  // degrees in a second of real time

  void OnWake() override;
  void OnFrame() override;
};
