#include "utility/presentation/ColliderIdentifier.h"

#include "engine/reflect/Describe.h"

namespace Tavomir {

DESCRIBE(ColliderIdentifier) { type.Field<&ColliderIdentifier::id>("id"); }

}  // namespace Tavomir
