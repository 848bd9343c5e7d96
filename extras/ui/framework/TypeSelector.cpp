#include "ui/framework/TypeSelector.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(TypeSelector) { type.Field<&TypeSelector::name>("name"); }

}  // namespace Corvane
