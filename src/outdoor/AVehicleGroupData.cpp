#include "outdoor/AVehicleGroupData.h"

#include "engine/reflect/Describe.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/Upgradable.h"

DESCRIBE(AVehicleGroupData) {
  type.Field<&AVehicleGroupData::targetType>("targetType");
  type.Field<&AVehicleGroupData::speedUpgrade>("speedUpgrade");
  type.Field<&AVehicleGroupData::parameters>("parameters");
}
DESCRIBE(ForestTruckGroupData) {}

std::vector<Corvane::Idle::Upgradable*> AVehicleGroupData::Upgradables() const {
  return WithoutNulls({speedUpgrade.Get()});
}

Corvane::Idle::Parameters* AVehicleGroupData::ParameterSet() const { return parameters.Get(); }
