#pragma once
#include <bit>
#include <concepts>
#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

namespace ElbrinExtra {

std::int32_t HashCode(std::string_view text);

template <class T>
concept Hashable = std::is_enum_v<T> || std::is_arithmetic_v<T> ||
    std::convertible_to<const T&, std::string_view> || requires(const T& value) {
  std::hash<T>()(value);
};

/// A hash that may be stored: texts, numbers and enumerations have the same one in every run. What else can
/// be hashed has one for this run.
template <Hashable T> std::int32_t HashCode(const T& value) {
  if constexpr (std::convertible_to<const T&, std::string_view>) {
    return HashCode(std::string_view(value));
  } else if constexpr ((std::is_enum_v<T> || std::integral<T>)&&sizeof(T) <= 4) {
    return static_cast<std::int32_t>(value);
  } else {
    std::uint64_t bits = 0;
    if constexpr (std::is_enum_v<T> || std::integral<T>) {
      bits = static_cast<std::uint64_t>(value);
    } else if constexpr (std::floating_point<T>) {
      bits = std::bit_cast<std::uint64_t>(static_cast<double>(value) + 0.0);  // both zeros are one key
    } else {
      bits = std::hash<T>()(value);
    }
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(bits ^ (bits >> 32)));
  }
}

}  // namespace ElbrinExtra
