#pragma once
#include "app/view/SheetTriggerBox.h"

/// Opens the sheet of a vehicle's group. While it sleeps, a tap only wakes it.
class VehicleSheetBox : public SheetTriggerBox {
  DESCRIBED(VehicleSheetBox, SheetTriggerBox)

 public:
  Corvane::ISheetDataProvider* Provider() const override;
};
