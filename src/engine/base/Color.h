#pragma once

namespace engine {

/// Red, green, blue and opacity from 0 to 1, as authored (not linear).
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
};

}  // namespace engine
