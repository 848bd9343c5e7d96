#include "ui/framework/ValueOperator.h"

#include <cmath>
#include <stdexcept>

#include "engine/reflect/Describe.h"

DESCRIBE(ValueOperator) {
  type.Field<&ValueOperator::op>("op");
  type.Field<&ValueOperator::value>("value");
}

bool ValueOperator::Meets(double v) const {
  switch (op) {
    case Operator::Greater:
      return v > value;
    case Operator::GEqual:
      return v >= value;
    case Operator::Equal:
      return std::abs(v - value) < double{0.01f};  // 5.01 does not meet 5
    case Operator::Less:
      return v < value;
    case Operator::LEqual:
      return v <= value;
    case Operator::NotEqual:
      return std::abs(v - value) > 0.1;
  }
  throw std::out_of_range("a comparison with an unknown operator");
}
