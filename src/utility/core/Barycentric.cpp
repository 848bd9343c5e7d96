#include "utility/core/Barycentric.h"

#include <glm/geometric.hpp>

namespace ElbrinExtra {
namespace {

template <class V> Barycentric PlaceOf(V corner1, V corner2, V corner3, V point) {
  const V e0 = corner1 - corner3, e1 = corner2 - corner3, ep = point - corner3;
  const float d00 = glm::dot(e0, e0), d11 = glm::dot(e1, e1), d01 = glm::dot(e0, e1);
  const float d0p = glm::dot(e0, ep), d1p = glm::dot(e1, ep);
  const float area = d11 * d00 - d01 * d01;
  const float u = (d11 * d0p - d01 * d1p) / area, v = (d00 * d1p - d01 * d0p) / area;
  return {u, v, 1 - u - v};
}

glm::vec3 Rgb(engine::Color c) { return {c.r, c.g, c.b}; }

}  // namespace

Barycentric::Barycentric(glm::vec2 aV1, glm::vec2 aV2, glm::vec2 aV3, glm::vec2 aP)
    : Barycentric(PlaceOf(aV1, aV2, aV3, aP)) {}
Barycentric::Barycentric(glm::vec3 aV1, glm::vec3 aV2, glm::vec3 aV3, glm::vec3 aP)
    : Barycentric(PlaceOf(aV1, aV2, aV3, aP)) {}
Barycentric::Barycentric(glm::vec4 aV1, glm::vec4 aV2, glm::vec4 aV3, glm::vec4 aP)
    : Barycentric(PlaceOf(aV1, aV2, aV3, aP)) {}
Barycentric::Barycentric(engine::Color aV1, engine::Color aV2, engine::Color aV3, engine::Color aP)
    : Barycentric(PlaceOf(Rgb(aV1), Rgb(aV2), Rgb(aV3), Rgb(aP))) {}

engine::Color Barycentric::Interpolate(engine::Color v1, engine::Color v2, engine::Color v3) const {
  return {v1.r * u + v2.r * v + v3.r * w, v1.g * u + v2.g * v + v3.g * w, v1.b * u + v2.b * v + v3.b * w,
          v1.a * u + v2.a * v + v3.a * w};
}

}  // namespace ElbrinExtra
