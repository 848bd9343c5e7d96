#pragma once
#include <algorithm>
#include <optional>
#include <vector>

#include "engine/reflect/Type.h"
#include "utility/core/MathUtils.h"

// From one value of a described enumeration to another.

namespace ElbrinExtra::MathUtils {

namespace detail {
template <class E> std::vector<E> ValuesOf() {
  std::vector<E> values;
  for (const engine::EnumEntry& entry : engine::TypeOf<E>().EnumEntries()) {
    values.push_back(static_cast<E>(entry.number));
  }
  std::ranges::sort(values);
  return values;
}
}  // namespace detail

/// Says false, and leaves the value as it is, beyond the ends.
template <class E> bool ShiftEnum(E& val, std::int32_t shift = 1, bool loop = false) {
  const std::optional<E> shifted = ShiftEnum(val, shift, loop, detail::ValuesOf<E>());
  val = shifted.value_or(val);
  return shifted.has_value();
}
template <class E> std::optional<E> GetNextEnum(E val, bool loop) {
  return ShiftEnum(val, 1, loop, detail::ValuesOf<E>());
}
template <class E> std::optional<E> GetPrevEnum(E val, bool loop) {
  return ShiftEnum(val, -1, loop, detail::ValuesOf<E>());
}

}  // namespace ElbrinExtra::MathUtils
