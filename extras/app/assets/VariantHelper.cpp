/*
 * Registers unknownTarget for reflection, so that it can be reached by name.
 */
#include "app/assets/VariantHelper.h"

#include "engine/reflect/Describe.h"

namespace Varnook::Variant {

DESCRIBE(VariantHelper) { type.Field<&VariantHelper::unknownTarget>("unknownTarget"); }

}  // namespace Varnook::Variant
