#pragma once
#include "engine/reflect/Type.h"

class AVehicleGroupData;

/// Where the player sees all vehicles of a world. A tap on one leads there.
class IVehicleList {
  DESCRIBED(IVehicleList)

 public:
  virtual ~IVehicleList() = default;
  virtual void ScrollTo(AVehicleGroupData* group) = 0;
};
