#include "workshop/ConstructionSupervisor.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionSupervisor) {
  type.Field<&ConstructionSupervisor::constructionEffect>("constructionEffect");
  type.Field<&ConstructionSupervisor::resourceCapacity_Timbrex>("resourceCapacity_Timbrex");
  type.Field<&ConstructionSupervisor::resourceCapacity_Nail>("resourceCapacity_Nail");
  type.Field<&ConstructionSupervisor::resourceCapacity_Paint>("resourceCapacity_Paint");
}

SecuredDouble ConstructionSupervisor::GetResourceCapacity(ResourceType resource, int level) const {
  const auto& formula = resource == ResourceType::Timbrex ? resourceCapacity_Timbrex
                        : resource == ResourceType::Nail  ? resourceCapacity_Nail
                                                          : resourceCapacity_Paint;
  return formula ? formula->Evaluate(level) : SecuredDouble(0);
}
