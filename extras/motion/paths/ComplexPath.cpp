#include "motion/paths/ComplexPath.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::Pathing {

DESCRIBE(ComplexControlPoint) {
  type.Field<&ComplexControlPoint::position_>("_position");
  type.Field<&ComplexControlPoint::prevHandle_>("_prevHandle");
  type.Field<&ComplexControlPoint::nextHandle_>("_nextHandle");
  type.Field<&ComplexControlPoint::prevHandleType>("prevHandleType");
  type.Field<&ComplexControlPoint::nextHandleType>("nextHandleType");
}

DESCRIBE(ComplexPath) {
  type.Field<&ComplexPath::controlPoints>("controlPoints");
  type.Field<&ComplexPath::loop>("loop");
}

}  // namespace ElbrinExtra::Pathing
