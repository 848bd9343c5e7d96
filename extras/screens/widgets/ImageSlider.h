#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A bar that fills its parent up to a part of its width.
class ImageSlider : public engine::Component {
  DESCRIBED(ImageSlider, engine::Component)

 public:
  float Value() const;
  void SetValue(float value);  // more than 1 is full
};
