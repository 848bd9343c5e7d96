#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/IEscapeResponder.h"

/// Nobody leaves in the middle of a step of the tutorial.
class QuitBlocker : public engine::Component, public IEscapeResponder {
  DESCRIBED(QuitBlocker, engine::Component)

 public:
  bool HandleEscape() override;
};

/// The last to be asked: ends a walk, or offers to leave the game.
class QuitEscapeResponder : public engine::Component, public IEscapeResponder {
  DESCRIBED(QuitEscapeResponder, engine::Component)

 public:
  bool HandleEscape() override;
};
