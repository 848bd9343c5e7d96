#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Holds up to three cards like a hand, the one in the middle larger. They come one after the other.
class CardFan : public engine::Component {
  DESCRIBED(CardFan, engine::Component)

 public:
  void OnEnable() override { seconds_ = 0; }
  void OnFrame() override;

 private:
  float seconds_ = 0;
};
