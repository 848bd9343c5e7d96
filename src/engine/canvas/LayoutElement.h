#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

/// Says what a group shall give to this rectangle, or that it is none of the group's business.
class LayoutElement final : public Component, public ILayoutElement {
  DESCRIBED(LayoutElement, engine::Component, engine::ILayoutElement)
 public:
  // Width and height; -1 leaves it to the other components.
  glm::vec2 MinSize() const { return min_; }
  void SetMinSize(glm::vec2 size) { Change(min_, size); }
  glm::vec2 PreferredSize() const { return preferred_; }
  void SetPreferredSize(glm::vec2 size) { Change(preferred_, size); }
  /// Both of them at once.
  glm::vec2 Size() const { return preferred_; }
  void SetSize(glm::vec2 size);
  /// Its share of the room that is left over.
  glm::vec2 FlexibleSize() const { return flexible_; }
  void SetFlexibleSize(glm::vec2 size) { Change(flexible_, size); }
  bool IgnoresLayout() const { return ignoresLayout_; }
  void SetIgnoresLayout(bool ignores) { Change(ignoresLayout_, ignores); }

  LayoutSize WantedSize(int axis) override { return {min_[axis], preferred_[axis], flexible_[axis]}; }
  int LayoutPriority() const override { return 1; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  template <class T> void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Layout::Mark(*this);
  }

  glm::vec2 min_{-1}, preferred_{-1}, flexible_{-1};
  bool ignoresLayout_ = false;
};

}  // namespace engine
