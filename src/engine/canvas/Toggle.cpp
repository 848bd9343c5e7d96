/*
 * Holds an on or off state and shows it by a mark or a sliding knob. A click goes through SetIsOn,
 * which stores the state, shows it, switches off the others of the group and calls its own event
 * last. While inactive, it changes without a slide, an event or any effect on the group. OnWake
 * has to note the knob's place before Show moves it.
 */
#include "engine/canvas/Toggle.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Toggle) {
  type.Field<&Toggle::mark>("mark");
  type.Field<&Toggle::knob>("knob");
  type.Field<&Toggle::onValueChanged>("onValueChanged");
  type.Property<&Toggle::IsOn, &Toggle::SetIsOn>("isOn").Stored();
  type.Property<&Toggle::Group, &Toggle::SetGroup>("group").Stored();
}
DESCRIBE(ToggleGroup) { type.Field<&ToggleGroup::allowsNone>("allowsNone"); }

namespace {
constexpr float kSlide = 0.12f;
}

ToggleGroup* Toggle::Group() const { return group_.Get(); }

void Toggle::SetGroup(Ref<ToggleGroup> group) {
  // Leaving first keeps OnEnable, which passes the same group again, from listing this toggle
  // twice.
  if (ToggleGroup* before = group_.Get()) std::erase(before->toggles_, Ref<Toggle>(this));
  group_ = group;
  if (group && IsActiveAndEnabled()) group->toggles_.emplace_back(this);
}

void Toggle::SetIsOn(bool isOn) {
  if (isOn == isOn_) return;
  isOn_ = isOn;
  Show(!IsActiveAndEnabled());
  if (!IsActiveAndEnabled()) return;
  if (isOn && group_) {
    // Goes through a copy, since listeners of the others may change the group's list meanwhile.
    for (const Ref<Toggle>& other : std::vector<Ref<Toggle>>(group_->toggles_)) {
      if (other && other.Get() != this) other->SetIsOn(false);
    }
  }
  onValueChanged(isOn);
}

void Toggle::OnPointerClick(const PointerEvent& /*event*/) {
  if (!IsInteractable() || (isOn_ && group_ && !group_->allowsNone)) return;
  Button::Clicked()();
  SetIsOn(!isOn_);
}

void Toggle::Show(bool atOnce) {
  if (mark) mark->Owner().SetActive(isOn_);
  Refresh(atOnce);
  if (!knob || !knobPlace_) return;
  // Off is the mirror image of on: 20 becomes -20.
  const glm::vec2 place(isOn_ ? knobPlace_->x : -knobPlace_->x, knobPlace_->y);
  // A slide still under way would otherwise overwrite the new place.
  Tweens::Stop(this);
  if (atOnce) return knob->SetAnchoredPosition(place);
  TweenTo<glm::vec2>([knob = knob] { return knob->AnchoredPosition(); },
                     [knob = knob](const glm::vec2& to) { knob->SetAnchoredPosition(to); }, place, kSlide)
      .SetPhase(TweenPhase::Frame, /*realTime=*/true)
      .SetId(this)
      .Link(knob->Owner());
}

void Toggle::OnWake() {
  if (knob) knobPlace_ = knob->AnchoredPosition();
}

void Toggle::OnEnable() {
  Selectable::OnEnable();
  SetGroup(group_);
  Show(true);
}

void Toggle::OnDestroy() {
  if (group_) std::erase(group_->toggles_, Ref<Toggle>(this));
}

}  // namespace engine
