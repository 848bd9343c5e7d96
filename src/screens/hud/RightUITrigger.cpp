#include "screens/hud/RightUITrigger.h"

#include "engine/base/Numbers.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(RightUITrigger) {
  type.Field<&RightUITrigger::fading>("fading");
  type.Field<&RightUITrigger::OnShowEvent>("OnShowEvent");
  type.Field<&RightUITrigger::OnHiddenEvent>("OnHiddenEvent");
  type.Field<&RightUITrigger::OnChangeEvent>("OnChangeEvent");
  type.Property<&RightUITrigger::Show, &RightUITrigger::SetShow>("Show");
  type.Property<&RightUITrigger::Displaying>("Displaying");
  type.Method<&RightUITrigger::HideImmediate>("HideImmediate");
}

engine::RectTransform* RightUITrigger::RectTransform() const {
  return Owner().GetInChildren<engine::RectTransform>(true);
}

void RightUITrigger::OnWake() {
  home_.Take(*RectTransform());
  home_.Rectangle().SizeChanged.Set<&RightUITrigger::TakePlace>(this);
  if (fading) group_ = ElbrinExtra::ObjectExtensions::GetOrAddComponent<engine::CanvasGroup>(Owner());
  isAwake_ = true;
  shown_ ? Display() : Hide();
}

void RightUITrigger::SetShow(bool show) {
  shown_ = show;
  show ? Display() : Hide();
  OnShowEvent();
  OnChangeEvent(show);
  OnChanged();
}

// Who stands above it may know before it wakes whether there is an offer. It has no place to move to yet.

void RightUITrigger::Display() {
  if (!isAwake_) return;
  const bool comes = !std::exchange(displaying_, true);
  Slide(1);
  Fade(0.5f);
  if (comes) OnShow();
}

void RightUITrigger::Hide(float seconds, float fadeSeconds) {
  if (!isAwake_) return;
  const bool goes = std::exchange(displaying_, false);
  Slide(seconds);
  Fade(fadeSeconds);
  if (goes) OnHide();
}

/// Its own, or one width further to the right.
glm::vec2 RightUITrigger::Place() const {
  return home_.Local() + glm::vec2(displaying_ ? 0 : home_.Rectangle().Size().x, 0);
}

/// Who stands above it may know before it wakes whether there is an offer.
void RightUITrigger::Slide(float seconds) {
  if (!isAwake_) return;
  engine::Tweens::Stop(this);
  const glm::vec2 from(home_.Rectangle().Owner().LocalPosition());
  const auto step = [this, from](float part) { home_.Put(glm::mix(from, Place(), part)); };
  if (seconds <= 0) return step(1);
  engine::TweenNumber(0, 1, seconds, step).SetId(this).Link(Owner());
}

/// The window has another shape.
void RightUITrigger::TakePlace() {
  engine::Tweens::Stop(this);
  home_.Put(Place());
}

void RightUITrigger::Fade(float seconds) {
  if (!group_) return;
  const bool comes = displaying_;
  const float before = group_->Alpha();  // who was never seen does not flash up to go
  fade_.Stop();
  fade_ = Tavomir::Utilities::ProgressInTime(
      *this, seconds,
      [this, comes, before](float p) {
        SetCanvasGroupAlpha(engine::Clamp01(comes ? p : std::min(before, 1 - p)));
      },
      [this, comes] {
        if (!comes) OnHiddenEvent();
      });
}

void RightUITrigger::SetCanvasGroupAlpha(float p) {
  if (group_) group_->SetAlpha(p);
}
