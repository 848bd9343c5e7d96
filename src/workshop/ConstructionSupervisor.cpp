#include "workshop/ConstructionSupervisor.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionSupervisor) {
  type.Field<&ConstructionSupervisor::constructionEffect>("constructionEffect");
  type.Field<&ConstructionSupervisor::resourceCapacity_Timbrex>("resourceCapacity_Timbrex");
  type.Field<&ConstructionSupervisor::resourceCapacity_Nail>("resourceCapacity_Nail");
  type.Field<&ConstructionSupervisor::resourceCapacity_Paint>("resourceCapacity_Paint");
}

/// His numbers count before he is hired.
void ConstructionSupervisor::Check(const engine::ContentCheck& check) const {
  Supervisor::Check(check);
  if (constructionEffect != ConstructionEffect::Storage) {
    if (valueFormula && valueFormula->Evaluate(0) <= 0)
      check.report("its valueFormula gives nothing at level 0");
    return;
  }
  for (const ResourceType resource : ResourceTypeUtils::AllTypes) {
    if (GetResourceCapacity(resource, 0) <= 0) check.report("it leaves no room for a resource at level 0");
  }
}

SecuredDouble ConstructionSupervisor::GetResourceCapacity(ResourceType resource, int level) const {
  const Corvane::Idle::AbstractFormula* formula =
      resource == ResourceType::Timbrex ? resourceCapacity_Timbrex.Get()
      : resource == ResourceType::Nail  ? resourceCapacity_Nail.Get()
      : resource == ResourceType::Paint ? resourceCapacity_Paint.Get()
                                        : nullptr;
  return formula ? formula->Evaluate(level) : SecuredDouble(0);
}
