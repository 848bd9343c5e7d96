#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// Puts off what is wired to it by one frame.
class ExecuteInNextFrame : public engine::Component {
  DESCRIBED(ExecuteInNextFrame, engine::Component)

 public:
  engine::WiredEvent<> onExecute;

  /// Does nothing while its object is inactive.
  void Execute();
};
