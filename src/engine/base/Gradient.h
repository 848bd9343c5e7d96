#pragma once
#include <vector>

#include "engine/base/Color.h"

namespace engine {

/// A ramp of colours and one of opacities, each along times from 0 to 1. A new one is white.
struct Gradient {
  struct ColorKey {
    Color color;
    float time = 0;
    bool operator==(const ColorKey&) const = default;
  };
  struct AlphaKey {
    float alpha = 1, time = 0;
    bool operator==(const AlphaKey&) const = default;
  };

  std::vector<ColorKey> colorKeys{{{}, 0}, {{}, 1}};
  std::vector<AlphaKey> alphaKeys{{1, 0}, {1, 1}};
  bool operator==(const Gradient&) const = default;
};

}  // namespace engine
