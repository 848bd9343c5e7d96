#pragma once
#include <optional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class LayoutElement;
}

namespace ElbrinExtra {

class CanvasGroupModifier;

/// Takes its object out of the layout, unseen, and puts it back.
class LayoutElementModifier : public engine::Component {
  DESCRIBED(LayoutElementModifier, engine::Component)

 public:
  bool autoAddLayoutElement = true, autoCanvasGroupModifier = true;

  engine::LayoutElement* LayoutElement() const;
  ElbrinExtra::CanvasGroupModifier* CanvasGroupModifier() const;
  bool IsOn() const;
  void SetIsOn(bool isOn) { Toggle(isOn); }
  void Toggle(bool on);
  void SetOn() { Toggle(true); }
  void SetOff() { Toggle(false); }

  /// The one size that it has, neither more nor less; nothing when the layout may choose.
  std::optional<float> ManagedWidth() const { return Managed(0); }
  void SetManagedWidth(std::optional<float> width) { SetManaged(0, width); }
  std::optional<float> ManagedHeight() const { return Managed(1); }
  void SetManagedHeight(std::optional<float> height) { SetManaged(1, height); }

 private:
  std::optional<float> Managed(int axis) const;
  void SetManaged(int axis, std::optional<float> size);

  mutable engine::Ref<engine::LayoutElement> element_;
  mutable engine::Ref<ElbrinExtra::CanvasGroupModifier> group_;
};

}  // namespace ElbrinExtra
