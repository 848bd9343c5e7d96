#pragma once
#include "engine/content/Asset.h"

/// A moment of the tutorial in which one thing is shown, or said. Nothing shows yet.
class TutorialPhase : public engine::Asset {
  DESCRIBED(TutorialPhase, engine::Asset)

 public:
  virtual bool IsShowing() const { return false; }
  virtual void Complete() {}
};
