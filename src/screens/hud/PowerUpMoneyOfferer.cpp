#include "screens/hud/PowerUpMoneyOfferer.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "screens/common/PowerUpView.h"
#include "services/persistence/time/TimeController.h"

DESCRIBE(PowerUpMoneyOfferer) {
  type.Field<&PowerUpMoneyOfferer::firstHidingDuration>("firstHidingDuration");
}

Corvane::Idle::PowerUpGoldView& PowerUpMoneyOfferer::View() const {
  if (!view_) view_ = Owner().Get<Corvane::Idle::PowerUpGoldView>();
  return *view_;
}
Corvane::Idle::PowerUp* PowerUpMoneyOfferer::PowerUp() const { return View().PowerUp(); }
void PowerUpMoneyOfferer::ResetPowerUp() { View().Reset(); }

void PowerUpMoneyOfferer::OnWake() { home_.Take(*target); }

void PowerUpMoneyOfferer::Setup() { target->Owner().SetActive(false); }

/// Not before the time is known: until then it could end too early or too late.
void PowerUpMoneyOfferer::OnShowUp() {
  if (!Corvane::TimeController::Instance().Synced()) return;
  target->Owner().SetActive(true);
  Slide(true);
}

void PowerUpMoneyOfferer::OnHideAway() {
  if (target->Owner().ActiveSelf()) Slide(false);
}

void PowerUpMoneyOfferer::Slide(bool in) {
  constexpr float kSeconds = 0.4f;
  auto* group = target->Owner().Get<engine::CanvasGroup>();
  const auto step = [this, in, group](float part) {
    const float shown = in ? part : 1 - part;
    home_.Put(home_.Local() - glm::vec2(0, (1 - shown) * target->Size().y / 2));
    if (group) group->SetAlpha(shown);
  };
  engine::Tweens::Stop(this);
  step(0);
  engine::TweenNumber(0, 1, kSeconds, step).SetId(this).Link(target->Owner()).OnComplete([this, in] {
    if (!in) target->Owner().SetActive(false);
  });
}
