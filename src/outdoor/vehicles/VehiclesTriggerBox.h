#pragma once
#include "app/view/SheetTriggerBox.h"

/// The box of a group that drives around. The camera frames one of its vehicles: its view bounds stand around
/// that one, which rather works or waits than drives away.
class VehiclesTriggerBox : public SheetTriggerBox {
  DESCRIBED(VehiclesTriggerBox, SheetTriggerBox)

 public:
  std::array<glm::vec3, 8> WorldViewPoints() const override;
};
