#include "workshop/ConstructionSupervisor.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionSupervisor) {
  type.Field<&ConstructionSupervisor::constructionEffect>("constructionEffect");
}
