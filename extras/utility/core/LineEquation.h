#pragma once
#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// The line point + direction * k. The direction has any length.
struct LineEquation {
  DESCRIBED(LineEquation)

  glm::vec3 point{0}, direction{0};

  glm::vec3 Evaluate(float length) const { return point + direction * length; }
  /// Where the line reaches the first of the given coordinates that it does reach.
  std::optional<glm::vec3> EvaluateAt(std::optional<float> x, std::optional<float> y,
                                      std::optional<float> z) const;
  std::string ToString() const;
};

}  // namespace ElbrinExtra
