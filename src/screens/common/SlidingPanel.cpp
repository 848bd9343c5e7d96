#include "screens/common/SlidingPanel.h"

#include <utility>

#include "engine/canvas/RectTransform.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(SlidingPanel) {
  type.Field<&SlidingPanel::away>("away");
  type.Field<&SlidingPanel::duration>("duration");
  type.Field<&SlidingPanel::OnSlide>("OnSlide");
  type.Property<&SlidingPanel::IsOpen>("IsOpen");
  type.Method<&SlidingPanel::Open>("Open");
  type.Method<&SlidingPanel::Close>("Close");
  type.Method<&SlidingPanel::Toggle>("Toggle");
}

void SlidingPanel::OnWake() {
  home_ = engine::RectTransform::Of(Owner())->AnchoredPosition();
  Place(0);
}

void SlidingPanel::OnFrame() {
  if (!isOpen_ || std::exchange(isNew_, false)) return;
  const engine::Input& input = engine::Input::Current();
  for (const engine::Finger& finger : input.Fingers()) {
    if (!finger.IsDown() && !Covers(finger.start)) Close();
  }
}

bool SlidingPanel::HandleEscape() {
  if (!isOpen_) return false;
  Close();
  return true;
}

bool SlidingPanel::Covers(glm::vec2 screenPoint) const {
  for (const engine::SceneObject* child : Owner().Children()) {
    const auto corners = engine::RectTransform::Of(*child)->WorldCorners();
    if (engine::Rect::Between(corners[0], corners[2]).Contains(screenPoint)) return true;
  }
  return false;
}

void SlidingPanel::Place(float part) {
  part_ = part;
  engine::RectTransform::Of(Owner())->SetAnchoredPosition(home_ + away * (1 - part));
}

void SlidingPanel::Slide(bool open) {
  isNew_ = open;
  if (open == isOpen_) return;
  isOpen_ = open;
  engine::Tweens::Stop(this);
  engine::TweenNumber(part_, open ? 1.0f : 0.0f, duration, [this](float part) { Place(part); })
      .SetEase(open ? engine::Ease::OutCubic : engine::Ease::InCubic)
      .SetPhase(engine::TweenPhase::Frame, true)
      .SetId(this)
      .Link(Owner());
  OnSlide(open);
}
