#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Holds a place for a button that would begin the game anew. There is nothing to restart.
class GameUI : public engine::Component {
  DESCRIBED(GameUI, engine::Component)

 public:
  void OnRestartPressed() {}
};
