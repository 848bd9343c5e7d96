#include "outdoor/VehicleSheetBox.h"

#include "engine/reflect/Describe.h"
#include "outdoor/AVehicle.h"

DESCRIBE(VehicleSheetBox) {}

Corvane::ISheetDataProvider* VehicleSheetBox::Provider() const {
  const auto* vehicle = Owner().Get<AVehicle>();
  return vehicle && vehicle->IsSleeping() ? nullptr : SheetTriggerBox::Provider();
}
