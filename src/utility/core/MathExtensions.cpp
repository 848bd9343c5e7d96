/*
 * Supplies the arithmetic for placing, growing, splitting and comparing rectangles and boxes,
 * along with a few vector helpers. Overloads mostly pass their arguments on to one version that
 * does the work, and places given as parts of a size go through the InnerLerp functions. Box
 * corners come in one fixed order, on which the edge table relies. Apart from the whole-number box
 * that is stretched in place, inputs stay unchanged; random positions do advance the generator
 * they are given.
 */
#include "utility/core/MathExtensions.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"

namespace ElbrinExtra::MathExtensions {
namespace {

/// Moves the nearer edge of a rectangle out to `p`.
template <class N> void Stretch(N& start, N& size, N p) {
  if (start + size < p) size = p - start;
  if (p < start) {
    // The size has to grow before the start moves, as it needs the old start to keep the far edge
    // in place.
    size += start - p;
    start = p;
  }
}

// The index is read as three bits, x, y and z from high to low, with 1 for the largest end. Corner
// 5 (101) thus has the largest x, the smallest y and the largest z.
template <class V, class B> std::array<V, 8> Corners(const B& b) {
  const V ends[] = {b.Min(), b.Max()};
  std::array<V, 8> corners;
  for (int i = 0; i < 8; ++i) corners[i] = {ends[i / 4].x, ends[i / 2 % 2].y, ends[i % 2].z};
  return corners;
}

}  // namespace

// ---- vectors

glm::vec2 Set(glm::vec2 v, Axis axis, float val) {
  // The cast carries the number over, so both enums have to number x and y alike.
  Axis2DUtils::SetValue(static_cast<Axis2D>(axis), v, val);
  return v;
}

glm::vec3 Set(glm::vec3 v, Axis axis, float val) {
  AxisUtils::SetValue(axis, v, val);
  return v;
}

// The factor turns degrees into radians. (1, 0) turned by 90 degrees becomes (0, 1), up to
// rounding.
glm::vec2 Rotate(glm::vec2 v, float degrees) {
  const float radians = degrees * 0.017453292f, cos = std::cos(radians), sin = std::sin(radians);
  return {v.x * cos - v.y * sin, v.x * sin + v.y * cos};
}

// ---- rectangles of whole numbers

bool Overlaps(const engine::RectInt& r1, const engine::RectInt& r2, bool includeTouch) {
  // With whole numbers, adding 1 turns `<` into `<=`. A rectangle that starts at 2 where the other
  // ends passes 2 < 3, but not 2 < 2.
  const int touch = includeTouch ? 1 : 0;
  return r1.x < r2.xMax() + touch && r2.x < r1.xMax() + touch && r1.y < r2.yMax() + touch &&
         r2.y < r1.yMax() + touch;
}

// The point counts as an edge position, not as a cell: with x = 0 and width 3, a point at 3
// changes nothing and one at 4 makes the width 4.
engine::RectInt Encapsulate(engine::RectInt r, int x, int y) {
  Stretch(r.x, r.width, x);
  Stretch(r.y, r.height, y);
  return r;
}
engine::RectInt Encapsulate(const engine::RectInt& r, glm::ivec2 v) { return Encapsulate(r, v.x, v.y); }
engine::RectInt Encapsulate(const engine::RectInt& r, const engine::RectInt& r2) {
  // Two opposite corners are enough, since the axes are stretched independently.
  return Encapsulate(Encapsulate(r, r2.x, r2.y), r2.xMax(), r2.yMax());
}

// ---- rectangles

std::array<glm::vec2, 4> GetCorners(const engine::Rect& r) {
  return {glm::vec2(r.x, r.y), {r.x, r.yMax()}, {r.xMax(), r.yMax()}, {r.xMax(), r.y}};
}

// Position and size are rounded separately, so the far edge can differ from its own rounded value:
// x = 0.4 with width 1.4 gives 0 and 1, ending at 1 although 1.8 would round to 2.
engine::RectInt ToRectInt(const engine::Rect& r, ToIntType posType, ToIntType sizeType) {
  const glm::ivec2 position = ToInt(r.Position(), posType), size = ToInt(r.Size(), sizeType);
  return {position.x, position.y, size.x, size.y};
}

// Whether a shared edge still counts is up to `Rect::Contains`.
bool Contains(const engine::Rect& r, const engine::Rect& smaller) {
  return r.Contains(smaller.Position()) && r.Contains(smaller.Max());
}

engine::Rect Encapsulate(engine::Rect r, glm::vec2 v) {
  Stretch(r.x, r.width, v.x);
  Stretch(r.y, r.height, v.y);
  return r;
}
engine::Rect Encapsulate(const engine::Rect& r, const engine::Rect& r2) {
  return Encapsulate(Encapsulate(r, r2.Position()), r2.Max());
}

glm::vec2 Clamp(const engine::Rect& r, glm::vec2 v) { return Clamp(v, r.Position(), r.Max()); }

// Not clamped: parts below 0 or above 1 give places outside the rectangle, unlike InnerLerp for
// boxes.
glm::vec2 InnerLerp(const engine::Rect& r, glm::vec2 rv) { return r.Position() + r.Size() * rv; }
glm::vec2 InnerLerp(const engine::Rect& r, float rx, float ry) { return InnerLerp(r, {rx, ry}); }
engine::Rect InnerLerp(const engine::Rect& r, float xMin, float yMin, float xMax, float yMax) {
  return engine::Rect::Between(InnerLerp(r, xMin, yMin), InnerLerp(r, xMax, yMax));
}

// Measures from the smallest corner, so both ranges start at 0: with x = 10 and width 4, the place
// 11 gives 0.25.
glm::vec2 InnerInverseLerp(const engine::Rect& r, glm::vec2 v) {
  const glm::vec2 way = v - r.Position();
  return {engine::InverseLerp(0, r.width, way.x), engine::InverseLerp(0, r.height, way.y)};
}
glm::vec2 InnerInverseLerp(const engine::Rect& r, float x, float y) { return InnerInverseLerp(r, {x, y}); }

glm::vec2 RandomPosition(const engine::Rect& r, engine::Random& random) {
  // Drawn in a statement of its own, because the order in which arguments are evaluated is not
  // fixed; the same seed could otherwise swap x and y.
  const float x = random.Value();
  return InnerLerp(r, x, random.Value());
}

engine::Rect FromCenter(const engine::Rect& /*r*/, glm::vec2 center, glm::vec2 size) {
  return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
}

// Takes `Position()` as the smallest corner, so both sizes must not be negative; ToPositive brings
// a rectangle into that form.
engine::Rect Union(const engine::Rect& r, const engine::Rect& other) {
  return engine::Rect::Between(glm::min(r.Position(), other.Position()), glm::max(r.Max(), other.Max()));
}

// For a negative size the far edge is the smaller one and becomes the start: x = 5 with width -3
// turns into x = 2 with width 3.
engine::Rect ToPositive(const engine::Rect& r) {
  return {r.width < 0 ? r.xMax() : r.x, r.height < 0 ? r.yMax() : r.y, std::abs(r.width), std::abs(r.height)};
}

engine::Rect Offset(const engine::Rect& r, glm::vec2 v) { return {r.x + v.x, r.y + v.y, r.width, r.height}; }
engine::Rect Offset(const engine::Rect& r, float vx, float vy) { return Offset(r, {vx, vy}); }

engine::Rect Scale(const engine::Rect& r, float f) { return Scale(r, f, f); }
// With factor 0.5, a width of 4 from x = 0 becomes 2 from x = 1.
engine::Rect Scale(const engine::Rect& r, float fx, float fy) {
  return FromCenter(r, r.Center(), r.Size() * glm::vec2(fx, fy));
}

// The position is divided as well, so the whole is taken to start at (0, 0). Neither divisor may
// be zero.
engine::Rect Normalized(const engine::Rect& r, float fx, float fy) {
  return {r.x / fx, r.y / fy, r.width / fx, r.height / fy};
}

engine::Rect Grown(const engine::Rect& r, glm::vec2 half) { return Grown(r, half.x, half.x, half.y, half.y); }
engine::Rect Grown(const engine::Rect& r, float x, float y) { return Grown(r, {x, y}); }
engine::Rect Grown(const engine::Rect& r, float f) { return Grown(r, {f, f}); }
// The other overloads end here. `top` belongs to the largest y and `bottom` to the smallest;
// negative amounts move an edge inward.
engine::Rect Grown(const engine::Rect& r, float left, float right, float top, float bottom) {
  return engine::Rect::Between({r.x - left, r.y - bottom}, {r.xMax() + right, r.yMax() + top});
}

std::vector<engine::Rect> Split(const engine::Rect& rect, int cols, int rows) {
  return Split2D(rect, cols, rows).Cells();
}

Grid<engine::Rect> Split2D(const engine::Rect& rect, int cols, int rows) {
  // Counts below 1 are raised here, which also keeps the division below from meeting a zero.
  Grid<engine::Rect> cells(std::max(1, cols), std::max(1, rows));
  const glm::vec2 size = rect.Size() / glm::vec2(cells.Width(), cells.Height());
  for (int y = 0; y < cells.Height(); ++y) {
    for (int x = 0; x < cells.Width(); ++x) {
      // Each centre is computed from the index, so rounding errors do not add up along a row. A
      // width of 6 in three columns gives cells of 2 with centres 1, 3 and 5 from the edge.
      cells(x, y) = FromCenter(rect, rect.Position() + size * (glm::vec2(x, y) + 0.5f), size);
    }
  }
  return cells;
}

// ---- boxes of whole numbers

void Encapsulate(engine::BoundsInt& b, glm::ivec3 v) {
  // Both ends are read before the box is overwritten, since the new size depends on the old far
  // end.
  const glm::ivec3 low = glm::min(v, b.Min()), high = glm::max(v, b.Max());
  b = {low, high - low};
}

// The size takes twice the amount because the start moves back by it once: from 0 with size 2,
// growing by 1 gives -1 with size 4.
engine::BoundsInt Grown(const engine::BoundsInt& b, glm::ivec3 i) { return {b.position - i, b.size + 2 * i}; }
engine::BoundsInt Grown(const engine::BoundsInt& b, int i) { return Grown(b, glm::ivec3(i)); }
std::array<glm::ivec3, 8> GetCorners(const engine::BoundsInt& b) { return Corners<glm::ivec3>(b); }

// ---- boxes

engine::Bounds Grown(const engine::Bounds& bounds, glm::vec3 half) {
  // The centre stays, so adding twice the amount to the size moves both faces of an axis by
  // `half`.
  return {bounds.center, bounds.size + 2.0f * half};
}
engine::Bounds Grown(const engine::Bounds& bounds, float h) { return Grown(bounds, glm::vec3(h)); }

engine::Bounds Offset(const engine::Bounds& bounds, glm::vec3 v) { return {bounds.center + v, bounds.size}; }

// Without `clamped` the places may lie beyond the box, and so may the result.
engine::Bounds Extract(const engine::Bounds& bounds, glm::vec3 from, glm::vec3 to, bool clamped) {
  if (clamped) {
    from = glm::clamp(from, 0.0f, 1.0f);
    to = glm::clamp(to, 0.0f, 1.0f);
  }
  return engine::Bounds::Between(InnerLerpUnclamped(bounds, from.x, from.y, from.z),
                                 InnerLerpUnclamped(bounds, to.x, to.y, to.z));
}

engine::Rect AsRect(const engine::Bounds& bound) {
  return {bound.Min().x, bound.Min().y, bound.size.x, bound.size.y};
}
// z takes the role of the rectangle's y, and heights are dropped.
engine::Rect AsRectTopDown(const engine::Bounds& bound) {
  return {bound.Min().x, bound.Min().z, bound.size.x, bound.size.z};
}

glm::vec3 InnerLerp(const engine::Bounds& r, float x, float y, float z) {
  return InnerLerpUnclamped(r, engine::Clamp01(x), engine::Clamp01(y), engine::Clamp01(z));
}
glm::vec3 InnerLerpUnclamped(const engine::Bounds& r, float x, float y, float z) {
  return r.Min() + (r.Max() - r.Min()) * glm::vec3(x, y, z);
}

glm::vec3 InnerInverseLerp(const engine::Bounds& r, glm::vec3 pos, bool clamped) {
  const glm::vec3 min = r.Min(), max = r.Max();
  // Divides directly, so places outside the box give parts below 0 or above 1.
  if (!clamped) return (pos - min) / (max - min);
  return {engine::InverseLerp(min.x, max.x, pos.x), engine::InverseLerp(min.y, max.y, pos.y),
          engine::InverseLerp(min.z, max.z, pos.z)};
}

glm::vec3 RandomPosition(const engine::Bounds& r, engine::Random& random) {
  // Declarators in one statement are evaluated in order, which fixes the draws as x, y, then z.
  const float x = random.Value(), y = random.Value();
  return InnerLerp(r, x, y, random.Value());
}

glm::vec3 Clamp(const engine::Bounds& b, glm::vec3 v) { return Clamp(v, b.Min(), b.Max()); }

bool Contains(const engine::Bounds& b, const engine::Bounds& another) {
  return b.Contains(another.Min()) && b.Contains(another.Max());
}

engine::Bounds ToEnvelopedWorld(const engine::Bounds& bounds, const glm::mat4& localToWorld) {
  return bounds.At(localToWorld);
}
// Takes the same matrix as ToEnvelopedWorld and inverts it here, so it must be invertible. Under a
// rotation, going there and back can give a larger box, as the corners are enclosed anew both
// times.
engine::Bounds ToEnvelopedLocal(const engine::Bounds& bounds, const glm::mat4& localToWorld) {
  return bounds.At(glm::inverse(localToWorld));
}

std::optional<float> IntersectRayFromInside(const engine::Bounds& b, const engine::Ray& ray) {
  if (!b.Contains(ray.origin)) return std::nullopt;
  std::optional<float> nearest;
  // From inside, the first plane that the ray meets is where it leaves, so the smallest distance
  // wins and the order of the planes does not matter.
  for (const engine::Plane& plane : GetPlanes(b, true)) {
    const std::optional<float> distance = plane.Hit(ray);
    if (distance && (!nearest || *distance < *nearest)) nearest = distance;
  }
  return nearest.value_or(0);
}

// A plane needs just one point on it, so the smallest corner serves three faces and the largest
// the other three. `out` flips the six normals together.
std::array<engine::Plane, 6> GetPlanes(const engine::Bounds& b, bool normalsInside) {
  const float out = normalsInside ? -1 : 1;
  const glm::vec3 min = b.Min(), max = b.Max();
  return {engine::Plane::Through(min, {-out, 0, 0}), engine::Plane::Through(min, {0, 0, -out}),
          engine::Plane::Through(min, {0, -out, 0}), engine::Plane::Through(max, {out, 0, 0}),
          engine::Plane::Through(max, {0, 0, out}),  engine::Plane::Through(max, {0, out, 0})};
}

std::array<glm::vec3, 8> GetCorners(const engine::Bounds& b) { return Corners<glm::vec3>(b); }

std::array<std::pair<glm::vec3, glm::vec3>, 12> GetEdges(const engine::Bounds& b) {
  // Indices follow the bit order of Corners, and joined corners differ in one bit: 3 (011) and 7
  // (111) differ in x. The corners 0, 3, 6 and 5 share no edge with one another, so their three
  // edges each make twelve without repeats.
  constexpr int ends[12][2] = {{0, 1}, {0, 2}, {0, 4}, {3, 1}, {3, 2}, {3, 7},
                               {6, 2}, {6, 4}, {6, 7}, {5, 1}, {5, 4}, {5, 7}};
  const std::array<glm::vec3, 8> corners = GetCorners(b);
  std::array<std::pair<glm::vec3, glm::vec3>, 12> edges;
  for (int i = 0; i < 12; ++i) edges[i] = {corners[ends[i][0]], corners[ends[i][1]]};
  return edges;
}

float InsideDistance(const engine::Bounds& b, glm::vec3 pos) {
  // For each axis the nearer of its two faces counts, then the least of the three. In a box from 0
  // to 10, (3, 5, 9) gives 3, 5 and 1, so the result is 1.
  const glm::vec3 nearest = glm::min(glm::abs(pos - b.Min()), glm::abs(pos - b.Max()));
  return std::min({nearest.x, nearest.y, nearest.z});
}

}  // namespace ElbrinExtra::MathExtensions
