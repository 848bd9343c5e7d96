/*
 * Takes the planes of a view from its matrix, scaled to unit normals so that Meets can compare
 * distances with a radius.
 */
#include "engine/render/Frustum.h"

#include <algorithm>

namespace engine {

Frustum::Frustum(const glm::mat4& toClip, const glm::vec3& falls, float lowest) {
  const glm::mat4 rows = glm::transpose(toClip);
  for (int i = 0; i < 8; ++i) {
    glm::vec4 plane(0, 0, 0, 1e9f);
    if (i < 6) {
      plane = rows[3] + (i % 2 ? -1.0f : 1.0f) * rows[i / 2];
      // What falls inwards counts by where it ends.
      const float inwards = glm::dot(glm::vec3(plane), falls) / std::max(-falls.y, 1e-6f);
      // With falls (1, -2, 0) and a normal along x, inwards is 0.5: a sphere 10 above lowest gains
      // 5.
      if (inwards > 0) plane += glm::vec4(0, inwards, 0, -inwards * lowest);
      plane /= glm::length(glm::vec3(plane));
    }
    Planes& four = planes_[i / 4];
    four.x[i % 4] = plane.x;
    four.y[i % 4] = plane.y;
    four.z[i % 4] = plane.z;
    four.w[i % 4] = plane.w;
  }
}

}  // namespace engine
