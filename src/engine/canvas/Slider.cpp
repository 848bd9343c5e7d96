/*
 * Keeps a number between two limits and maps it to a place along one axis, and back. A press or
 * drag becomes a share of the line's length in Follow and then a value in SetValue, which limits
 * it, stores it, redraws and only then calls onValueChanged. Show goes the other way and writes
 * the share into the anchors of fill and handle. While the slider is inactive, values are stored
 * as given; OnEnable brings them within the limits without an event.
 */
#include "engine/canvas/Slider.h"

#include "engine/base/Numbers.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Slider) {
  type.Field<&Slider::fill>("fill");
  type.Field<&Slider::handle>("handle");
  type.Field<&Slider::onValueChanged>("onValueChanged");
  type.Property<&Slider::MinValue, &Slider::SetMinValue>("minValue").Stored();
  type.Property<&Slider::MaxValue, &Slider::SetMaxValue>("maxValue").Stored();
  type.Property<&Slider::WholeNumbers, &Slider::SetWholeNumbers>("wholeNumbers").Stored();
  type.Property<&Slider::IsVertical, &Slider::SetVertical>("vertical").Stored();
  type.Property<&Slider::Value, &Slider::SetValue>("value").Stored();
}

float Slider::Allowed(float value) const {
  value = Clamp(value, min_, max_);
  return whole_ ? RoundToEven(value) : value;
}

void Slider::SetMinValue(float value) {
  min_ = value;
  SetValue(value_);
  Show();
}

void Slider::SetMaxValue(float value) {
  max_ = value;
  // SetValue returns early when the value stays the same, yet its share of the line has changed: 5
  // lies at 0.5 in 0 to 10, but at 0.25 in 0 to 20. Hence the Show after it.
  SetValue(value_);
  Show();
}

void Slider::SetWholeNumbers(bool whole) {
  whole_ = whole;
  SetValue(value_);
}

void Slider::SetVertical(bool vertical) {
  vertical_ = vertical;
  Show();
}

void Slider::SetValue(float value) {
  if (!IsActiveAndEnabled()) {  // its limits may come later
    value_ = value;
    return;
  }
  value = Allowed(value);
  if (value == value_) return;
  value_ = value;
  Show();
  onValueChanged(value);
}

float Slider::NormalizedValue() const { return InverseLerp(min_, max_, Allowed(value_)); }

void Slider::OnEnable() {
  Selectable::OnEnable();
  value_ = Allowed(value_);
  Show();
}

void Slider::Show() {
  if (!IsActiveAndEnabled()) return;
  const int axis = vertical_ ? 1 : 0;
  const float part = NormalizedValue();
  if (RectTransform* rect = fill.Get()) {
    glm::vec2 end = rect->AnchorMax();
    end[axis] = part;
    rect->SetAnchorMax(end);
  }
  if (RectTransform* rect = handle.Get()) {
    glm::vec2 from = rect->AnchorMin(), to = rect->AnchorMax();
    from[axis] = to[axis] = part;
    rect->SetAnchorMin(from);
    rect->SetAnchorMax(to);
  }
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
  if (!IsInteractable()) return;
  // Measured on the parent, since the handle itself moves with the value.
  const RectTransform* line = handle ? handle->Parent() : fill ? fill->Parent() : nullptr;
  if (!line) line = &RectTransform::Need(Owner());
  const Canvas* canvas = Canvas::Of(Owner());
  const auto point = canvas ? canvas->ToLocal(event.position, line->Owner()) : std::nullopt;
  const Rect rect = line->OwnRect();
  const int axis = vertical_ ? 1 : 0;
  if (!point || rect.Size()[axis] <= 0) return;
  // With limits 10 and 20, a point 25 along a line of 100 gives 12.5.
  SetValue(min_ + (max_ - min_) * Clamp01(((*point)[axis] - rect.Position()[axis]) / rect.Size()[axis]));
}

}  // namespace engine
