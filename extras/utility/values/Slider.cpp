#include "utility/values/Slider.h"

#include "engine/reflect/Describe.h"

namespace Tavomir {

DESCRIBE(Slider) {
  type.Field<&Slider::min>("min");
  type.Field<&Slider::max>("max");
  type.Field<&Slider::speed_>("speed");
  type.Field<&Slider::onSpeedChanged>("onSpeedChanged");
  type.Property<&Slider::Speed, &Slider::SetSpeed>("Speed");
}

void Slider::SetSpeed(float speed) {
  if (speed == oldValue_) return;
  speed_ = oldValue_ = speed;
  onSpeedChanged(speed);
  OnSpeedChanged(speed_);
}

}  // namespace Tavomir
