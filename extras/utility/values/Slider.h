#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

namespace Tavomir {

/// Holds a speed, and tells when it is another one.
class Slider : public engine::Component {
  DESCRIBED(Slider, engine::Component)

 public:
  float min = 0, max = 5;  // what makes sense; others are taken as well
  engine::WiredEvent<float> onSpeedChanged;
  engine::Callback<float> OnSpeedChanged;  // for code, after that

  float Speed() const { return speed_; }
  void SetSpeed(float speed);

 private:
  float speed_ = 1, oldValue_ = -1;
};

}  // namespace Tavomir
