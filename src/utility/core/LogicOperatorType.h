#pragma once
#include <initializer_list>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

enum class LogicOperatorType { AND = 1, OR = 2, XOR = 4 };
DESCRIBED_ENUM(LogicOperatorType, AND, OR, XOR)

namespace LogicOperatorTypeUtils {

constexpr bool IsAll(LogicOperatorType prop) { return (static_cast<int>(prop) & 7) == 7; }
/// The two share an operator.
constexpr bool Contains(LogicOperatorType prop, LogicOperatorType prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}

/// False for no values; the first one for an unknown operator. XOR is true for an odd number of true values.
template <class Bools> bool Combine(LogicOperatorType type, const Bools& values) {
  bool result = false, isFirst = true;
  for (const bool value : values) {
    if (isFirst) {
      result = value;
      isFirst = false;
    } else if (type == LogicOperatorType::AND) {
      result = result && value;
    } else if (type == LogicOperatorType::OR) {
      result = result || value;
    } else if (type == LogicOperatorType::XOR) {
      result = result != value;
    }
  }
  return result;
}
inline bool Combine(LogicOperatorType type, std::initializer_list<bool> values) {
  return Combine<std::initializer_list<bool>>(type, values);
}

}  // namespace LogicOperatorTypeUtils

}  // namespace ElbrinExtra
