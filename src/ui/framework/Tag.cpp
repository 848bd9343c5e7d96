#include "ui/framework/Tag.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(Tag) { type.Field<&Tag::tag>("tag"); }

}  // namespace Corvane
