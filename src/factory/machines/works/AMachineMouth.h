#pragma once
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// The head of a machine, through which packages move.
class AMachineMouth : public engine::Component {
  DESCRIBED(AMachineMouth, engine::Component)

 public:
  engine::Event<> OnPackageEnter, OnPackageExit;

  virtual void Rotate() = 0;
  virtual void StartProcessing() {}  // a package has come in
  virtual void StopProcessing() {}   // it has gone out
};
