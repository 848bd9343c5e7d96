#pragma once
#include <functional>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class AbstractTextSetter;
namespace engine {
class Image;
}

namespace ElbrinExtra {

/// Offers a reward for a video. The button that says no comes a little later, and the offer may end by
/// itself.
class WatchAdsGroup : public engine::Component {
  DESCRIBED(WatchAdsGroup, engine::Component)

 public:
  enum class Event : std::int32_t { PressAds, PressNoThanks, TimerOver };
  friend DESCRIBED_ENUM(Event, PressAds, PressNoThanks, TimerOver);

  class IReceiver {
   public:
    virtual ~IReceiver() = default;
    virtual void OnWatchAdsGroupEvent(WatchAdsGroup& group, Event event) = 0;
  };

  bool disableNoThanks = false, hasWatchTimer = false;
  engine::Ref<engine::SceneObject> watchAdsBtn, noThanksBtn;
  engine::Ref<AbstractTextSetter> watchAdsText, valueText;  // for whoever fills them
  float noThanksDelay = 2, watchTimer = 5;                  // seconds
  engine::Ref<engine::SceneObject> watchTimerGroup;
  engine::Ref<engine::Image> watchTimerProgressImg;
  engine::Ref<AbstractTextSetter> watchTimerProgressCounter;
  bool autoSend = false;  // the nearest IReceiver above is told as well
  engine::WiredEvent<Event> passEvent;

  void OnWatchAdsPressed() { Send(Event::PressAds); }
  void OnNoThanksPressed();

  void StartTimer();
  void ClearTimer() { timer_.Stop(); }
  void PauseTimer() { timerPaused_ = true; }
  void ResumeTimer() { timerPaused_ = false; }

  engine::Tween AnimateShow(std::function<void()> onComplete = {});
  engine::Tween AnimateHide(std::function<void()> onComplete = {});

  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

 private:
  engine::Routine RunTimer();
  void ShowTime(float passed);
  void EndTimer();
  void Send(Event event);
  void Pulse(bool on);

  engine::RoutineHandle timer_;
  bool interactable_ = false, timerPaused_ = false, animating_ = false;
};

}  // namespace ElbrinExtra
