#include "motion/paths/LinearPath.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::Pathing {

DESCRIBE(LinearPath) {
  type.Field<&LinearPath::points>("points");
  type.Field<&LinearPath::isClosed>("isClosed");
}

std::vector<glm::vec3> LinearPath::CompletePoints() const {
  std::vector<glm::vec3> all = points;
  if (isClosed && !points.empty()) all.push_back(points.front());
  return all;
}

}  // namespace ElbrinExtra::Pathing
