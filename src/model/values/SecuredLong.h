#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "engine/reflect/Type.h"
#include "engine/text/Format.h"
#include "model/values/SecuredNumber.h"

/// A 64-bit whole number of the game.
class SecuredLong : public SecuredNumber<SecuredLong, std::int64_t> {
 public:
  constexpr SecuredLong() = default;
  template <FitsInto<std::int64_t> T>
  constexpr SecuredLong(T value) : SecuredNumber(static_cast<std::int64_t>(value)) {}  // NOLINT: implicit

  constexpr SecuredLong& operator++() { return *this += 1; }
  constexpr SecuredLong& operator--() { return *this -= 1; }
  constexpr SecuredLong operator++(int) { return std::exchange(*this, *this + 1); }
  constexpr SecuredLong operator--(int) { return std::exchange(*this, *this - 1); }

  std::string ToString(std::string_view format = {}) const { return engine::ToText(Value(), format); }
};

DESCRIBED_FROM_OUTSIDE(SecuredLong)
