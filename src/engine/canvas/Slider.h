#pragma once
#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class RectTransform;

/// A number that a finger sets along a line.
class Slider final : public Selectable, public IDragHandler {
  DESCRIBED(Slider, engine::Selectable)
 public:
  Ref<RectTransform> fill;    // ends where the value is; lies in a rectangle as long as the whole line
  Ref<RectTransform> handle;  // stands there; the same
  WiredEvent<float> onValueChanged;

  float MinValue() const { return min_; }
  void SetMinValue(float value);
  float MaxValue() const { return max_; }
  void SetMaxValue(float value);
  bool WholeNumbers() const { return whole_; }
  void SetWholeNumbers(bool whole);
  bool IsVertical() const { return vertical_; }
  void SetVertical(bool vertical);
  float Value() const { return value_; }
  void SetValue(float value);
  float NormalizedValue() const;

  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEnable() override;

 private:
  float Allowed(float value) const;
  void Follow(const PointerEvent& event);
  void Show();

  float min_ = 0, max_ = 1, value_ = 0;
  bool whole_ = false, vertical_ = false;
};

}  // namespace engine
