#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/reflect/Type.h"

/// Yes, no, or not said. Files write `true`, `false`, or nothing.
struct Bool3 {
  DESCRIBED(Bool3)

  std::int32_t state = 0;  // 0 is not said, above it is true, below it is false

  Bool3() = default;
  Bool3(bool b) : state(b ? 1 : -1) {}                              // NOLINT: meant to be implicit
  Bool3(std::optional<bool> b) : state(b ? Bool3(*b).state : 0) {}  // NOLINT
  explicit Bool3(std::int32_t number) : state((number > 0) - (number < 0)) {}

  bool IsNone() const { return state == 0; }
  bool IsTrue() const { return state > 0; }
  bool IsFalse() const { return state < 0; }
  explicit operator bool() const { return IsTrue(); }

  bool Equals(bool b) const { return b ? IsTrue() : IsFalse(); }
  bool Equals(Bool3 other) const { return state == other.state; }
  std::string ToString() const { return IsNone() ? "None" : IsTrue() ? "True" : "False"; }
};
