/*
 * Builds boxes, triangles and balls as corners, edges and normals, and tests whether two of them
 * meet. Where a ball takes part, the nearest point of the other solid is compared with the radii.
 * All other pairs are apart if their shadows on some axis are, the axes being the normals of both
 * and the cross products of their edges. The builders fix the order of corners and normals that
 * NearestTo relies on.
 */
#include "engine/physics/Solid.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {
namespace {

glm::vec3 NearestOnSegment(glm::vec3 p, glm::vec3 a, glm::vec3 b) {
  const glm::vec3 way = b - a;
  const float length = glm::dot(way, way);
  // Clamping keeps the point between the ends; a segment without length is just its start.
  return length > 0 ? a + way * std::clamp(glm::dot(p - a, way) / length, 0.0f, 1.0f) : a;
}

}  // namespace

Solid Solid::Box(const glm::mat4& place, glm::vec3 center, glm::vec3 size) {
  Solid box;
  box.count_ = 8;
  const glm::vec3 middle(place * glm::vec4(center, 1));
  // Half of each side, with the scale in place: size 4 at scale 1 gives an edge of length 2.
  for (int i = 0; i < 3; ++i) box.edges_[static_cast<std::size_t>(i)] = glm::vec3(place[i]) * size[i] * 0.5f;
  const auto& [x, y, z] = box.edges_;
  for (int i = 0; i < 8; ++i) {
    // The bits of i choose the signs: corner 5, binary 101, is +x, -y, +z. Corners 0 and 7 are
    // therefore opposite, and NearestTo takes the middle between them.
    box.corners_[static_cast<std::size_t>(i)] =
        middle + (i & 1 ? x : -x) + (i & 2 ? y : -y) + (i & 4 ? z : -z);
  }
  box.normals_ = {glm::cross(y, z), glm::cross(z, x), glm::cross(x, y)};
  box.normalCount_ = 3;
  return box;
}

Solid Solid::Triangle(glm::vec3 a, glm::vec3 b, glm::vec3 c) {
  Solid triangle;
  triangle.count_ = 3;
  triangle.corners_ = {a, b, c};
  triangle.edges_ = {b - a, c - b, a - c};
  const glm::vec3 normal = glm::cross(b - a, c - a);
  // The last three lie in the plane of the triangle and point inwards from its sides, in the order
  // of the edges.
  triangle.normals_ = {normal, glm::cross(normal, b - a), glm::cross(normal, c - b),
                       glm::cross(normal, a - c)};
  triangle.normalCount_ = 4;
  return triangle;
}

Solid Solid::Ball(glm::vec3 center, float radius) {
  Solid ball;
  ball.corners_[0] = center;
  ball.radius_ = radius;
  return ball;
}

Bounds Solid::GetBounds() const {
  // A ball gets its diameter as size; the others have radius 0 and grow from their first corner.
  Bounds bounds{corners_[0], glm::vec3(radius_ * 2)};
  for (int i = 1; i < count_; ++i) bounds.Include(corners_[static_cast<std::size_t>(i)]);
  return bounds;
}

glm::vec3 Solid::NearestTo(glm::vec3 p) const {
  if (IsBall()) return corners_[0];
  if (count_ == 8) {
    const glm::vec3 middle = (corners_[0] + corners_[7]) * 0.5f;
    glm::vec3 nearest = middle;
    for (const glm::vec3& half : edges_) {
      const float length = glm::dot(half, half);
      // Each axis is clamped by itself, which gives the nearest point while the edges are square
      // to each other. Sides without length are left out, as they would divide by zero.
      if (length > 0) nearest += half * std::clamp(glm::dot(p - middle, half) / length, -1.0f, 1.0f);
    }
    return nearest;
  }
  const glm::vec3 a = corners_[0], b = corners_[1], c = corners_[2];
  const glm::vec3 normal = normals_[0];
  const bool isOver = glm::dot(p - a, normals_[1]) >= 0 && glm::dot(p - b, normals_[2]) >= 0 &&
                      glm::dot(p - c, normals_[3]) >= 0;
  // Over the face, the nearest point is straight below p. A triangle without area has a zero
  // normal and passes isOver, so it must go on to the segments.
  if (isOver && glm::dot(normal, normal) > 0) {
    return p - normal * (glm::dot(p - a, normal) / glm::dot(normal, normal));
  }
  glm::vec3 nearest = NearestOnSegment(p, a, b);
  for (const glm::vec3 other : {NearestOnSegment(p, b, c), NearestOnSegment(p, c, a)}) {
    if (glm::distance(p, other) < glm::distance(p, nearest)) nearest = other;
  }
  return nearest;
}

bool Solid::IsApartAlong(glm::vec3 axis, const Solid& other) const {
  // Parallel edges or flat shapes give an axis of almost no length, which can prove nothing. Other
  // axes need no normalizing, as both extents are stretched alike.
  if (glm::dot(axis, axis) < 1e-12f) return false;
  const auto extent = [axis](const Solid& solid) {
    float low = glm::dot(axis, solid.corners_[0]), high = low;
    for (int i = 1; i < solid.count_; ++i) {
      const float at = glm::dot(axis, solid.corners_[static_cast<std::size_t>(i)]);
      low = std::min(low, at);
      high = std::max(high, at);
    }
    return std::pair(low, high);
  };
  const auto [low, high] = extent(*this);
  const auto [otherLow, otherHigh] = extent(other);
  // Strict, so solids that just touch are not apart.
  return high < otherLow || otherHigh < low;
}

bool Solid::Meets(const Solid& other) const {
  if (other.IsBall())
    return glm::distance(NearestTo(other.corners_[0]), other.corners_[0]) <= radius_ + other.radius_;
  // Swapped, the ball is the other one, and the first case ends the recursion.
  if (IsBall()) return other.Meets(*this);
  for (int i = 0; i < normalCount_; ++i) {
    if (IsApartAlong(normals_[static_cast<std::size_t>(i)], other)) return false;
  }
  for (int i = 0; i < other.normalCount_; ++i) {
    if (IsApartAlong(other.normals_[static_cast<std::size_t>(i)], other)) return false;
  }
  // Finds solids that pass each other edge to edge, which no normal shows. For two boxes these
  // nine axes join the six normals.
  for (const glm::vec3& edge : edges_) {
    for (const glm::vec3& otherEdge : other.edges_) {
      if (IsApartAlong(glm::cross(edge, otherEdge), other)) return false;
    }
  }
  return true;
}

}  // namespace engine
