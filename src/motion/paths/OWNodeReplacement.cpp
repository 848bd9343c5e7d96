/*
 * Makes the component's one field, `node`, known to reflection under that name.
 */
#include "motion/paths/OWNodeReplacement.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::Pathing {

DESCRIBE(OWNodeReplacement) { type.Field<&OWNodeReplacement::node>("node"); }

}  // namespace ElbrinExtra::Pathing
