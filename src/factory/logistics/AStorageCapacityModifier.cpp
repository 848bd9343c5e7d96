#include "factory/logistics/AStorageCapacityModifier.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AStorageCapacityModifier) {
  type.Field<&AStorageCapacityModifier::onCapacityChanged>("onCapacityChanged");
}

void AStorageCapacityModifier::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  finalCapacity_ = 0;
}

void AStorageCapacityModifier::Refresh() {
  finalCapacity_ = CalculateCapacity();
  ApplyCapacity(finalCapacity_);
  onCapacityChanged(this);
}
