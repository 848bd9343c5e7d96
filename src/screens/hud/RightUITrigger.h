#pragma once
#include "engine/reflect/WiredEvent.h"
#include "screens/hud/HomePlace.h"

namespace engine {
class CanvasGroup;
}

/// Holds an offer at the right edge of the screen: it slides in when there is one, and out again. No other
/// component moves its object.
class RightUITrigger final : public engine::Component {
  DESCRIBED(RightUITrigger, engine::Component)

 public:
  bool fading = false;
  engine::Event<> OnShow, OnHide;  // it begins to come, or to go
  engine::Event<> OnChanged;       // each time that Show was set
  engine::WiredEvent<> OnShowEvent;
  engine::WiredEvent<> OnHiddenEvent;  // it has faded out
  engine::WiredEvent<bool> OnChangeEvent;

  bool Show() const { return shown_; }
  void SetShow(bool show);
  void Display();
  void Hide() { Hide(1, 0.5f); }
  void HideImmediate() { Hide(0, 0); }
  void SetCanvasGroupAlpha(float p);
  bool Displaying() const { return displaying_; }
  engine::RectTransform* RectTransform() const;

  void OnWake() override;

 private:
  void Hide(float seconds, float fadeSeconds);
  void Slide(float seconds);
  void Fade(float seconds);
  glm::vec2 Place() const;
  void TakePlace();

  HomePlace home_;
  engine::Ref<engine::CanvasGroup> group_;
  engine::RoutineHandle fade_;
  bool isAwake_ = false, shown_ = false, displaying_ = false;
};
