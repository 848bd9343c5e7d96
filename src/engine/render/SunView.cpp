#include "engine/render/SunView.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {

constexpr float kLowest = -1, kHighest = 9;  // what stands in the world, in metres
constexpr float kBefore = 80;                // casters stand this far towards the sun, at most

/// The part of a line of sight, from `a` to `b`, that runs where things stand.
void Cut(glm::vec3& a, glm::vec3& b, float distance) {
  const glm::vec3 way = b - a;
  float from = 0, to = std::min(1.0f, distance / glm::length(way));
  if (std::abs(way.y) > 1e-6f) {
    const auto [in, out] = std::minmax({(kLowest - a.y) / way.y, (kHighest - a.y) / way.y});
    if (in < to && out > from) {
      from = std::max(from, in);
      to = std::min(to, out);
    }
  }
  b = a + way * to;
  a += way * from;
}

}  // namespace

View SunView(const View& camera, glm::vec3 direction, float distance, float& range) {
  const glm::mat4 fromClip = glm::inverse(camera.ToClip());
  const auto point = [&fromClip](float x, float y, float z) {
    const glm::vec4 p = fromClip * glm::vec4(x, y, z, 1);
    return glm::vec3(p) / p.w;
  };
  // The map lies along the camera's sight: a tall picture sees a long narrow piece of the world.
  const glm::vec3 forward = glm::vec3(glm::transpose(camera.view)[2]);
  const bool along = std::abs(glm::dot(forward, direction)) > 0.99f;
  const glm::mat4 turn = glm::lookAtLH(glm::vec3(0), direction, along ? glm::vec3(0, 0, 1) : forward);

  glm::vec3 low(1e9f), high(-1e9f);
  for (const glm::vec2 corner : {glm::vec2(-1, -1), glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1)}) {
    glm::vec3 a = point(corner.x, corner.y, -1), b = point(corner.x, corner.y, 1);
    Cut(a, b, distance);
    for (const glm::vec3 p : {a, b}) {
      const glm::vec3 seen = glm::vec3(turn * glm::vec4(p, 1));
      low = glm::min(low, seen);
      high = glm::max(high, seen);
    }
  }
  const glm::vec2 needed = glm::max(glm::vec2(high - low), 1.0f) * 0.5f;
  const glm::vec2 half = glm::exp2(glm::ceil(glm::log2(needed) * 8.0f) / 8.0f);
  const glm::vec2 step = half / 512.0f;
  const glm::vec2 middle = glm::round(glm::vec2(low + high) * 0.5f / step) * step;

  View v;
  v.eye = glm::vec3(glm::inverse(turn) * glm::vec4(middle, low.z - kBefore, 1));
  v.view = turn;
  range = high.z - low.z + kBefore;
  v.projection = glm::orthoLH_NO(middle.x - half.x, middle.x + half.x, middle.y - half.y, middle.y + half.y,
                                 low.z - kBefore, high.z);
  return v;
}

Frustum CastersSeenBy(const View& camera, glm::vec3 direction) {
  return {camera.ToClip(), direction, kLowest};
}

}  // namespace engine
