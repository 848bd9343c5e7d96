#pragma once
#include <glm/vec2.hpp>
#include <optional>

#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class RectTransform;
class ToggleGroup;

/// A switch. A mark shows whether it is on, or a knob that slides to the other side; it also counts as
/// selected then.
class Toggle final : public Selectable, public IPointerClickHandler {
  DESCRIBED(Toggle, engine::Selectable)
 public:
  Ref<Graphic> mark;
  Ref<RectTransform> knob;  // tied to the middle, and placed as it is when on
  WiredEvent<bool> onValueChanged;

  bool IsOn() const { return isOn_; }
  void SetIsOn(bool isOn);
  /// Of the toggles of one group, only one is on.
  ToggleGroup* Group() const;
  void SetGroup(Ref<ToggleGroup> group);

  void OnPointerClick(const PointerEvent& event) override;
  bool IsSelected() const override { return isOn_; }
  void OnWake() override;
  void OnEnable() override;
  void OnDestroy() override;

 private:
  void Show(bool atOnce);

  Ref<ToggleGroup> group_;
  bool isOn_ = false;
  std::optional<glm::vec2> knobPlace_;  // when on; known once it wakes
};

class ToggleGroup final : public Component {
  DESCRIBED(ToggleGroup, engine::Component)
 public:
  bool allowsNone = false;  // whether the last one can be switched off

 private:
  friend class Toggle;
  std::vector<Ref<Toggle>> toggles_;  // also those that sleep now
};

}  // namespace engine
