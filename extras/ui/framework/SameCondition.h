#pragma once
#include "ui/framework/ValueCondition.h"

/// They compare the same category of the same target in the same way.
inline bool operator==(const ValueCondition& a, const ValueCondition& b) {
  return a.target == b.target && a.category == b.category && a.value == b.value;
}
