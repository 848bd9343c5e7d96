#include "workshop/ConvexHull.h"

#include <algorithm>

namespace {

/// Above 0 for one turn from `p` over `q` to `r`, below 0 for the other.
float Turn(glm::vec3 p, glm::vec3 q, glm::vec3 r) {
  return (q.z - p.z) * (r.x - q.x) - (q.x - p.x) * (r.z - q.z);
}

}  // namespace

std::vector<glm::vec3> ConvexHull::Compute(const std::vector<glm::vec3>& points) {
  std::vector<glm::vec3> hull;
  const std::size_t count = points.size();
  if (count < 3) return hull;
  const auto first =
      std::min_element(points.begin(), points.end(), [](glm::vec3 a, glm::vec3 b) { return a.x < b.x; });
  const auto start = static_cast<std::size_t>(first - points.begin());
  std::size_t here = start;
  do {
    hull.push_back(points[here]);
    std::size_t next = (here + 1) % count;
    for (std::size_t i = 0; i < count; ++i) {
      if (Turn(points[here], points[i], points[next]) < 0) next = i;
    }
    here = next;
  } while (here != start && hull.size() < count);  // places that coincide could lead around for ever
  return hull;
}
