#pragma once
#include <cstdint>

namespace engine {

/// Red, green, blue and opacity from 0 to 1, as authored (not linear).
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
};

/// The same in bytes, as pixels hold it.
struct Color32 {
  std::uint8_t r = 255, g = 255, b = 255, a = 255;
  constexpr operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }  // NOLINT
  bool operator==(const Color32&) const = default;
};

}  // namespace engine
