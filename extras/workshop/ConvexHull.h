#pragma once
#include <glm/vec3.hpp>
#include <vector>

/// The outline of places on the ground.
namespace ConvexHull {

/// Those that a band around all of them would touch, seen from above, in their order around it. Empty for
/// fewer than three.
std::vector<glm::vec3> Compute(const std::vector<glm::vec3>& points);

}  // namespace ConvexHull
