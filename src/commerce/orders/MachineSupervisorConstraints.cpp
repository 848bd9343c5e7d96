#include "commerce/orders/MachineSupervisorConstraints.h"

#include "engine/reflect/Describe.h"

DESCRIBE(MachineSupervisorConstraints::Constraint) { type.Field<&Constraint::level>("level"); }
DESCRIBE(MachineSupervisorConstraints::Evolve) { type.Field<&Evolve::constraints>("constraints"); }
DESCRIBE(MachineSupervisorConstraints) { type.Field<&MachineSupervisorConstraints::evolves>("evolves"); }
