#pragma once
#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class ToggleGroup;

/// A switch. A mark shows whether it is on.
class Toggle final : public Selectable, public IPointerClickHandler {
  DESCRIBED(Toggle, engine::Selectable)
 public:
  Ref<Graphic> mark;
  WiredEvent<bool> onValueChanged;

  bool IsOn() const { return isOn_; }
  void SetIsOn(bool isOn);
  /// Of the toggles of one group, only one is on.
  ToggleGroup* Group() const;
  void SetGroup(Ref<ToggleGroup> group);

  void OnPointerClick(const PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowMark();

  Ref<ToggleGroup> group_;
  bool isOn_ = false;
};

class ToggleGroup final : public Component {
  DESCRIBED(ToggleGroup, engine::Component)
 public:
  bool allowsNone = false;  // whether the last one can be switched off

 private:
  friend class Toggle;
  std::vector<Ref<Toggle>> toggles_;
};

}  // namespace engine
