#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Looks as the camera does, from the moment when it is enabled.
class WorldCamBillboard : public engine::Component {
  DESCRIBED(WorldCamBillboard, engine::Component)

 public:
  void Rotate();
  void OnEnable() override { Rotate(); }
};
