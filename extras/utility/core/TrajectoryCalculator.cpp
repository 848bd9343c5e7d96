#include "utility/core/TrajectoryCalculator.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace ElbrinExtra::TrajectoryCalculator {
namespace {

struct Flight {
  Flight(float fromY, float toY, float height, float gravity)
      : apex(std::max(fromY, toY) + height),
        up(std::sqrt(2 * (apex - fromY) / gravity)),
        down(std::sqrt(2 * (apex - toY) / gravity)) {}
  float apex;
  float up, down;  // seconds
};

}  // namespace

Launch CalculateStartVelocity(glm::vec3 from, glm::vec3 to, float height, float gravity) {
  const float pull = std::abs(gravity);
  const Flight flight(from.y, to.y, height, pull);
  const float time = flight.up + flight.down;
  return {{(to.x - from.x) / time, flight.up * pull, (to.z - from.z) / time}, time};
}

float CalculateArcLength(glm::vec3 from, glm::vec3 to, float height, int iterations) {
  const int steps = 1 << (std::clamp(iterations, 1, 11) - 1);
  const Flight flight(from.y, to.y, height, 1);  // the arc is the same under every gravity
  float length = 0;
  glm::vec3 last = from;
  for (int i = 1; i <= steps; ++i) {
    const float t = static_cast<float>(i) / static_cast<float>(steps);
    const float fromApex = (flight.up + flight.down) * t - flight.up;
    glm::vec3 point = glm::mix(from, to, t);
    point.y = flight.apex - fromApex * fromApex / 2;
    length += glm::distance(last, point);
    last = point;
  }
  return length;
}

}  // namespace ElbrinExtra::TrajectoryCalculator
