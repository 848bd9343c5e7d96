#include "outdoor/ForkliftGroupData.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ForkliftGroupData) {}

void ForkliftGroupData::Begin() {
  AVehicleGroupData::Begin();
  ResetAwakeEnergy();
}

void ForkliftGroupData::Prestige() {
  AVehicleGroupData::Prestige();
  ResetAwakeEnergy();
}
