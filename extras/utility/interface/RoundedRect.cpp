#include "utility/interface/RoundedRect.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(RoundedRect) {
  type.Field<&RoundedRect::corner1>("corner1");
  type.Field<&RoundedRect::corner2>("corner2");
  type.Field<&RoundedRect::roundCorner>("roundCorner");
}

namespace {

constexpr float kQuarter = std::numbers::pi_v<float> / 2;

glm::vec2 TurnedClockwise(glm::vec2 v, float angle) {
  const float s = std::sin(angle), c = std::cos(angle);
  return {v.x * c + v.y * s, v.y * c - v.x * s};
}

}  // namespace

void RoundedRect::Setup(glm::vec2 c1, glm::vec2 c2, float rc) {
  corner1 = c1;
  corner2 = c2;
  roundCorner = rc;
  roundCorner = Radius();
}

float RoundedRect::Radius() const { return std::min({Width() / 2, Height() / 2, roundCorner}); }
float RoundedRect::CornerLength() const { return Radius() * kQuarter; }

std::array<glm::vec2, 8> RoundedRect::CornerPoints() const {
  const float w = Width() / 2, h = Height() / 2, sw = StraightWidth() / 2, sh = StraightHeight() / 2;
  return {{{-sw, h}, {sw, h}, {w, sh}, {w, -sh}, {sw, -h}, {-sw, -h}, {-w, -sh}, {-w, sh}}};
}

std::array<RoundedRectSegment, 8> RoundedRect::Segments() const {
  const auto points = CornerPoints();
  const glm::vec2 middle(StraightWidth() / 2, StraightHeight() / 2);
  const float all = Circumference();
  std::array<RoundedRectSegment, 8> segments;
  float r = -middle.x / all;
  for (std::size_t i = 0; i < 8; ++i) {
    const bool straight = i % 2 == 0;
    const float length = !straight ? CornerLength() : i % 4 == 0 ? StraightWidth() : StraightHeight();
    const glm::vec2 v0 = points[i], v1 = points[(i + 1) % 8];
    const glm::vec2 outwards = glm::sign(v0 + v1);
    segments[i] = {r, r + length / all, v0, v1, straight, straight ? glm::vec2(0) : middle * outwards};
    r = segments[i].r1;
  }
  return segments;
}

DirectionalPoint RoundedRect::GetPoint(float f, bool loop) const {
  const glm::vec2 middle = (corner1 + corner2) * 0.5f;
  float r = loop ? f - std::floor(f) : engine::Clamp01(f);
  const auto segments = Segments();
  if (r >= segments.back().r1) r -= 1;
  for (const RoundedRectSegment& segment : segments) {
    if (r < segment.r0 || r >= segment.r1) continue;
    const float t = (r - segment.r0) / (segment.r1 - segment.r0);
    if (segment.straight)
      return {middle + glm::mix(segment.v0, segment.v1, t), glm::normalize(segment.v1 - segment.v0)};
    const glm::vec2 arm = TurnedClockwise(segment.v0 - segment.pivot, t * kQuarter);
    return {middle + segment.pivot + arm, glm::normalize(TurnedClockwise(arm, kQuarter))};
  }
  return {middle + segments.front().v0, {1, 0}};  // it has no outline
}

}  // namespace ElbrinExtra
