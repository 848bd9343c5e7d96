#include "screens/common/WatchAdsGroup.h"

#include <algorithm>

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/continuous/Pulser.h"
#include "utility/presentation/TextSetter.h"
#include "utility/runtime/DelayedActions.h"

using engine::Ease;

namespace ElbrinExtra {

DESCRIBE(WatchAdsGroup) {
  type.Field<&WatchAdsGroup::disableNoThanks>("disableNoThanks");
  type.Field<&WatchAdsGroup::hasWatchTimer>("hasWatchTimer");
  type.Field<&WatchAdsGroup::watchAdsBtn>("watchAdsBtn");
  type.Field<&WatchAdsGroup::noThanksBtn>("noThanksBtn");
  type.Field<&WatchAdsGroup::watchAdsText>("watchAdsText");
  type.Field<&WatchAdsGroup::valueText>("valueText");
  type.Field<&WatchAdsGroup::noThanksDelay>("noThanksDelay");
  type.Field<&WatchAdsGroup::watchTimer>("watchTimer");
  type.Field<&WatchAdsGroup::watchTimerGroup>("watchTimerGroup");
  type.Field<&WatchAdsGroup::watchTimerProgressImg>("watchTimerProgressImg");
  type.Field<&WatchAdsGroup::watchTimerProgressCounter>("watchTimerProgressCounter");
  type.Field<&WatchAdsGroup::autoSend>("autoSend");
  type.Field<&WatchAdsGroup::passEvent>("passEvent");
  type.Method<&WatchAdsGroup::OnWatchAdsPressed>("OnWatchAdsPressed");
  type.Method<&WatchAdsGroup::OnNoThanksPressed>("OnNoThanksPressed");
}

void WatchAdsGroup::OnEnable() {
  interactable_ = true;
  watchTimerGroup->SetActive(hasWatchTimer);
  if (hasWatchTimer) StartTimer();
  noThanksBtn->SetActive(false);
  if (!disableNoThanks) {
    Extensions::Delay(*this, noThanksDelay, [this] { noThanksBtn->SetActive(true); });
  }
  watchAdsBtn->SetLocalScale(glm::vec3(1));
  noThanksBtn->SetLocalScale(glm::vec3(1));
  if (watchTimerProgressImg) watchTimerProgressImg->SetFillAmount(1);
}

void WatchAdsGroup::OnNoThanksPressed() {
  ClearTimer();
  Send(Event::PressNoThanks);
}

void WatchAdsGroup::Send(Event event) {
  if (!interactable_) return;
  auto* receiver = autoSend && Owner().Parent() ? Owner().Parent()->GetInParents<IReceiver>() : nullptr;
  if (receiver) receiver->OnWatchAdsGroupEvent(*this, event);
  passEvent(event);
}

// ---- the time that is left

void WatchAdsGroup::StartTimer() {
  timerPaused_ = false;
  timer_.Stop();
  timer_ = StartRoutine(RunTimer());
}

engine::Routine WatchAdsGroup::RunTimer() {
  for (float passed = 0; watchTimer > 0; passed = std::min(passed + engine::Time().delta, watchTimer)) {
    while (timerPaused_ || animating_) co_await engine::NextFrame();
    ShowTime(passed);
    if (passed >= watchTimer) break;
    co_await engine::NextFrame();
  }
  EndTimer();
}

void WatchAdsGroup::ShowTime(float passed) {
  if (watchTimerProgressImg) watchTimerProgressImg->SetFillAmount(1 - passed / watchTimer);
  if (watchTimerProgressCounter) watchTimerProgressCounter->Set(watchTimer - passed);
}

void WatchAdsGroup::EndTimer() {
  StopAllRoutines();
  Send(Event::TimerOver);
}

// ---- coming and going

void WatchAdsGroup::Pulse(bool on) {
  auto* pulser = watchAdsBtn->Get<MonoAnim::Pulser>();
  if (pulser) on ? pulser->TurnOn() : pulser->TurnOff(true);
}

engine::Tween WatchAdsGroup::AnimateShow(std::function<void()> onComplete) {
  interactable_ = false;
  animating_ = true;
  Owner().SetActive(true);
  interactable_ = false;  // what switches it on lets it react
  Pulse(false);
  return engine::ScaleTo(*watchAdsBtn, glm::vec3(1), 0.45f)
      .From(glm::vec3(0))
      .SetEase(Ease::OutBack)
      .OnComplete([this, onComplete = std::move(onComplete)] {
        interactable_ = true;
        animating_ = false;
        Pulse(true);
        if (onComplete) onComplete();
      });
}

engine::Tween WatchAdsGroup::AnimateHide(std::function<void()> onComplete) {
  interactable_ = false;
  animating_ = true;
  StopAllRoutines();
  Pulse(false);
  engine::ScaleTo(*noThanksBtn, glm::vec3(0), 0.25f).SetEase(Ease::InBack);
  return engine::ScaleTo(*watchAdsBtn, glm::vec3(0), 0.45f)
      .SetEase(Ease::InBack)
      .OnComplete([this, onComplete = std::move(onComplete)] {
        animating_ = false;
        Owner().SetActive(false);
        watchAdsBtn->SetLocalScale(glm::vec3(1));
        Pulse(true);
        if (onComplete) onComplete();
      });
}

}  // namespace ElbrinExtra
