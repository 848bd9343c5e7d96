#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Buttons that come and go side by side. While they move, and shortly after, none can be pressed: a finger
/// would meet another one than it went for.
class SteadyRow : public engine::Component {
  DESCRIBED(SteadyRow, engine::Component)

 public:
  void OnFrame() override;

 private:
  float width_ = 0;
  float rest_ = 0;  // seconds that it still needs
};
