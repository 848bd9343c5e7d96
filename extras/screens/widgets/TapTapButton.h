#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/WiredEvent.h"

/// Answers only to so many taps within a second.
class TapTapButton : public engine::Component, public engine::IPointerClickHandler {
  DESCRIBED(TapTapButton, engine::Component)

 public:
  std::int32_t rate = 5;
  engine::WiredEvent<> onClick;

  void OnPointerClick(const engine::PointerEvent& event) override;

 private:
  std::int32_t count_ = 0;
  double stamp_ = 0;  // of the first one, in seconds of the device's clock
};
