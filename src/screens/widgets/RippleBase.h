#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"

/// Something to press: it swells while a finger holds it, and can be called again and again meanwhile.
class RippleBase : public engine::Component,
                   public engine::IPointerDownHandler,
                   public engine::IPointerUpHandler,
                   public engine::IPointerClickHandler {
  DESCRIBED(RippleBase, engine::Component)

 public:
  static constexpr float ZoomOutTime = 0.1f, ZoomInTime = 0.1f;
  static constexpr float delayToPunchTime = 0.3f;  // before a hold counts

  bool invokeRepeatedly = false;
  float pointerHoldInterval = 0.1f;
  bool invokeOnce = false;   // until it is enabled again
  float activeScale = 1.1f;  // 1 for what sinks onto its lip instead
  bool interactable = true;  // a control on the same object must be it as well
  bool realtime = true;      // it swells while the game stands still

  /// By how much its object is larger now.
  float ScaleFactor() const { return scaleFactor_; }
  void SetScaleFactor(float factor);
  void ResetInvokeState() { invoked_ = false; }

  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerUp(const engine::PointerEvent& event) override;
  void OnPointerClick(const engine::PointerEvent& event) override;
  void OnEnable() override { ResetInvokeState(); }
  void OnDisable() override { Rest(); }
  void OnPause(bool paused) override;

 protected:
  virtual void OnClicked() {}
  virtual void OnPointerHold() {}

 private:
  bool IsInteractable() const;
  void Swell(float to, float seconds);
  engine::Routine Hold();
  void Rest();

  float scaleFactor_ = 1;
  bool invoked_ = false;
  engine::RoutineHandle hold_;
};
