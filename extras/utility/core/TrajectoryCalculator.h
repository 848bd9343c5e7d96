#pragma once
#include <glm/vec3.hpp>

/// Things that are thrown and come down: from one point to another, `height` above the higher of both.
namespace ElbrinExtra::TrajectoryCalculator {

struct Launch {
  glm::vec3 velocity;
  float time;  // of the whole flight
};
/// Gravity pulls down, whatever its sign.
Launch CalculateStartVelocity(glm::vec3 from, glm::vec3 to, float height, float gravity);

/// The length of the flight in straight steps: one, and twice as many for each further iteration up to 1024.
float CalculateArcLength(glm::vec3 from, glm::vec3 to, float height, int iterations = 1);

}  // namespace ElbrinExtra::TrajectoryCalculator
