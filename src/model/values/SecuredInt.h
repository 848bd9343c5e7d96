#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/reflect/Type.h"
#include "engine/text/Format.h"
#include "model/values/SecuredLong.h"

/// A 32-bit whole number of the game: a level, a count, a capacity.
class SecuredInt : public SecuredNumber<SecuredInt, std::int32_t> {
 public:
  constexpr SecuredInt() = default;
  template <FitsInto<std::int32_t> T>
  constexpr SecuredInt(T value) : SecuredNumber(static_cast<std::int32_t>(value)) {}  // NOLINT: implicit

  constexpr SecuredInt& operator++() { return *this += 1; }
  constexpr SecuredInt& operator--() { return *this -= 1; }
  constexpr SecuredInt operator++(int) { return std::exchange(*this, *this + 1); }
  constexpr SecuredInt operator--(int) { return std::exchange(*this, *this - 1); }

  constexpr int CompareTo(SecuredLong other) const { return -other.CompareTo(Value()); }
  std::string ToString(std::string_view format = {}) const { return engine::ToText(Value(), format); }
};

DESCRIBED_FROM_OUTSIDE(SecuredInt)
