#pragma once
#include <algorithm>
#include <cmath>
#include <glm/vec3.hpp>

namespace engine {

/// Where an endless line goes through a box around the zero point: ways along the line, in lengths of its
/// direction.
struct BoxCrossing {
  float enter = -INFINITY, leave = INFINITY;
  int axis = 0;  // of the face through which it enters

  BoxCrossing(glm::vec3 origin, glm::vec3 direction, glm::vec3 halfSize) {
    for (int i = 0; i < 3; ++i) {
      if (direction[i] == 0) {
        if (std::abs(origin[i]) > halfSize[i]) leave = -INFINITY;
        continue;
      }
      const float middle = -origin[i] / direction[i], half = std::abs(halfSize[i] / direction[i]);
      if (middle - half > enter) {
        enter = middle - half;
        axis = i;
      }
      leave = std::min(leave, middle + half);
    }
  }
  bool Exists() const { return enter <= leave; }
};

}  // namespace engine
