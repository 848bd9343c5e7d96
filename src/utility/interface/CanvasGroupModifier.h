#pragma once
#include "engine/scene/Component.h"
#include "utility/interface/CanvasGroupFeature.h"

namespace ElbrinExtra {

/// Switches the canvas group of its object by one number: 1 is on, 0 is off.
class CanvasGroupModifier : public engine::Component {
  DESCRIBED(CanvasGroupModifier, engine::Component)

 public:
  CanvasGroupFeature features = static_cast<CanvasGroupFeature>(7);  // all but IgnoreParentGroups
  float boolFeatureThreshold = 1;                                    // from here on, switches are on
  bool alwaysBlockRaycastOverZero = false;  // it catches touches as soon as it is seen at all
  bool autoAddCanvasGroup = true;

  engine::CanvasGroup* CanvasGroup() const;
  bool IsOn() const;
  void SetIsOn(bool isOn) { SetValue(isOn ? 1 : 0); }
  void Toggle(bool on) { SetIsOn(on); }
  /// The average of its features; -1 without any.
  float Value() const;
  void SetValue(float f);
  void SetOn() { SetValue(1); }
  void SetOff() { SetValue(0); }

 private:
  mutable engine::Ref<engine::CanvasGroup> group_;
};

}  // namespace ElbrinExtra
