#include "utility/core/ComparisonOperator.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(NumericComparison) {
  type.Field<&NumericComparison::a>("a");
  type.Field<&NumericComparison::b>("b");
  type.Field<&NumericComparison::comp>("comp");
}

}  // namespace ElbrinExtra
