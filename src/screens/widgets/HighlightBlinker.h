#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

/// Has the image on its object pulse for a moment; otherwise that is hidden.
class HighlightBlinker : public engine::Component {
  DESCRIBED(HighlightBlinker, engine::Component)

 public:
  float scale = 1.1f;
  float latency = 0;  // where in a pulse it begins, in radians

  void Blink() { Blink(1, 2); }
  /// `num` pulses in so many seconds.
  void Blink(float duration, int num);

  void OnWake() override { Hide(); }
  void OnDisable() override;

 private:
  engine::Image* Image();
  void Pulse(float phase);
  void Hide();

  engine::Ref<engine::Image> image_;
  engine::RoutineHandle blink_;
};
