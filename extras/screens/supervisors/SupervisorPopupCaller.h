#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class Machine;

/// Opens the popup of the supervisor of the machine above it.
class SupervisorPopupCaller : public engine::Component {
  DESCRIBED(SupervisorPopupCaller, engine::Component)

 public:
  bool enableNavigation = false;

  void CallIt();

 private:
  engine::Ref<Machine> machine_;
};
