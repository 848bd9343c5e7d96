#include "screens/widgets/ImageSlider.h"

#include <algorithm>

#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"

using engine::RectTransform;

DESCRIBE(ImageSlider) { type.Property<&ImageSlider::Value, &ImageSlider::SetValue>("Value"); }

float ImageSlider::Value() const { return RectTransform::Need(Owner()).AnchorMax().x; }

void ImageSlider::SetValue(float value) {
  RectTransform& rect = RectTransform::Need(Owner());
  rect.SetAnchorMax({std::min(1.0f, value), rect.AnchorMax().y});
}
