#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Has the pictures of all machines taken before somebody opens their list.
class MachinePictures : public engine::Component {
  DESCRIBED(MachinePictures, engine::Component)

 public:
  void OnStart() override { StartRoutine(Ask()); }

 private:
  engine::Routine Ask();
};
