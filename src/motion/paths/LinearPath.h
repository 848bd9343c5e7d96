#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/reflect/Type.h"

namespace ElbrinExtra::Pathing {

/// A line through points, in the space of whoever has it.
struct LinearPath {
  DESCRIBED(LinearPath)

  std::vector<glm::vec3> points;
  bool isClosed = false;  // the last point leads back to the first

  int Count() const { return static_cast<int>(points.size()); }
  /// Throws when there is no such point.
  const glm::vec3& operator[](int i) const { return points.at(static_cast<std::size_t>(i)); }
  /// The points, and the first once more when it is closed.
  std::vector<glm::vec3> CompletePoints() const;
};

}  // namespace ElbrinExtra::Pathing
