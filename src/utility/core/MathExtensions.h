#pragma once
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/base/Plane.h"
#include "engine/base/Random.h"
#include "engine/base/Rect.h"
#include "engine/base/RectInt.h"
#include "engine/base/Vectors.h"
#include "utility/core/Axis.h"
#include "utility/core/Grid.h"
#include "utility/core/ToIntType.h"

// What vectors, rectangles and boxes lack. Everything gives a new value unless it says otherwise.

namespace ElbrinExtra::MathExtensions {

template <int N> using Vector = glm::vec<N, float, glm::defaultp>;
template <int N> using IntVector = glm::vec<N, int, glm::defaultp>;

// ---- vectors

inline float Average(glm::vec2 v) { return (v.x + v.y) / 2; }
inline float Average(glm::vec3 v) { return (v.x + v.y + v.z) / 3; }
template <int N> bool IsZero(Vector<N> v) { return engine::Same(v, Vector<N>(0)); }
template <int N> Vector<N> Abs(Vector<N> v) { return glm::abs(v); }
/// The lower bound counts first when the two are reversed.
template <int N> Vector<N> Clamp(Vector<N> v, Vector<N> min, Vector<N> max) {
  return glm::mix(glm::min(v, max), min, glm::lessThan(v, min));
}
/// `val` in each component whose axis is held.
glm::vec2 Set(glm::vec2 v, Axis axis, float val);
glm::vec3 Set(glm::vec3 v, Axis axis, float val);
inline glm::vec3 Flat(glm::vec3 v) { return {v.x, 0, v.z}; }
/// Counter-clockwise.
glm::vec2 Rotate(glm::vec2 v, float degrees);
inline float ManhattanLength(glm::vec3 v) { return std::abs(v.x) + std::abs(v.y) + std::abs(v.z); }
inline std::array<float, 3> Dimensions(glm::vec3 v) { return {v.x, v.y, v.z}; }

template <int N> Vector<N> Mult(Vector<N> v, Vector<N> other) { return v * other; }
inline glm::vec2 Mult(glm::vec2 v, float x, float y) { return v * glm::vec2(x, y); }
inline glm::vec3 Mult(glm::vec3 v, float x, float y, float z) { return v * glm::vec3(x, y, z); }
inline glm::vec3 Divide(glm::vec3 v, glm::vec3 other) { return v * (1.0f / other); }
inline glm::vec2 Divide(glm::vec2 v, glm::vec2 other) { return v / other; }
inline glm::vec2 Divide(glm::vec2 v, float x, float y) { return v / glm::vec2(x, y); }

template <int N> IntVector<N> Floored(Vector<N> v) { return ToIntTypeExt::ToInt(ToIntType::Floor, v); }
template <int N> IntVector<N> Ceiled(Vector<N> v) { return ToIntTypeExt::ToInt(ToIntType::Ceil, v); }
/// Halves to the even number.
template <int N> IntVector<N> Rounded(Vector<N> v) { return ToIntTypeExt::ToInt(ToIntType::Round, v); }
/// Unknown types round.
template <int N> IntVector<N> ToInt(Vector<N> v, ToIntType type) {
  return type == ToIntType::Floor ? Floored(v) : type == ToIntType::Ceil ? Ceiled(v) : Rounded(v);
}

// ---- matrices

inline glm::vec3 Position(const glm::mat4& m) { return glm::vec3(m[3]); }
inline glm::vec3 Scale(const glm::mat4& m) {
  return {glm::length(m[0]), glm::length(m[1]), glm::length(m[2])};
}

// ---- rectangles of whole numbers

/// With `includeTouch` a shared edge or corner is enough.
bool Overlaps(const engine::RectInt& r1, const engine::RectInt& r2, bool includeTouch);
engine::RectInt Encapsulate(engine::RectInt r, int x, int y);
engine::RectInt Encapsulate(const engine::RectInt& r, glm::ivec2 v);
engine::RectInt Encapsulate(const engine::RectInt& r, const engine::RectInt& r2);

// ---- rectangles. Places within one are given in parts of its size: (0, 0) is the smallest corner.

/// From the smallest corner upward, then around.
std::array<glm::vec2, 4> GetCorners(const engine::Rect& r);
engine::RectInt ToRectInt(const engine::Rect& r, ToIntType posType = ToIntType::Round,
                          ToIntType sizeType = ToIntType::Round);
/// Both corners of the smaller one lie inside.
bool Contains(const engine::Rect& r, const engine::Rect& smaller);
engine::Rect Encapsulate(engine::Rect r, glm::vec2 v);
engine::Rect Encapsulate(const engine::Rect& r, const engine::Rect& r2);
glm::vec2 Clamp(const engine::Rect& r, glm::vec2 v);
glm::vec2 InnerLerp(const engine::Rect& r, glm::vec2 rv);
glm::vec2 InnerLerp(const engine::Rect& r, float rx, float ry);
engine::Rect InnerLerp(const engine::Rect& r, float xMin, float yMin, float xMax, float yMax);
/// Not beyond the edges.
glm::vec2 InnerInverseLerp(const engine::Rect& r, glm::vec2 v);
glm::vec2 InnerInverseLerp(const engine::Rect& r, float x, float y);
glm::vec2 RandomPosition(const engine::Rect& r, engine::Random& random = engine::Random::Shared());
/// The first rectangle does not matter.
engine::Rect FromCenter(const engine::Rect& r, glm::vec2 center, glm::vec2 size);
engine::Rect Union(const engine::Rect& r, const engine::Rect& other);
/// The same area with a size that is not negative.
engine::Rect ToPositive(const engine::Rect& r);
engine::Rect Offset(const engine::Rect& r, glm::vec2 v);
engine::Rect Offset(const engine::Rect& r, float vx, float vy);
/// Around the same centre.
engine::Rect Scale(const engine::Rect& r, float f);
engine::Rect Scale(const engine::Rect& r, float fx, float fy);
/// In parts of a whole of this size.
engine::Rect Normalized(const engine::Rect& r, float fx, float fy);
// Each edge moves outward.
engine::Rect Grown(const engine::Rect& r, glm::vec2 half);
engine::Rect Grown(const engine::Rect& r, float x, float y);
engine::Rect Grown(const engine::Rect& r, float f);
engine::Rect Grown(const engine::Rect& r, float left, float right, float top, float bottom);
/// Equal cells, row after row from the smallest corner. There is at least one column and one row.
std::vector<engine::Rect> Split(const engine::Rect& rect, int cols = 1, int rows = 1);
Grid<engine::Rect> Split2D(const engine::Rect& rect, int cols = 1, int rows = 1);

// ---- boxes of whole numbers

/// Changes the box.
void Encapsulate(engine::BoundsInt& b, glm::ivec3 v);
engine::BoundsInt Grown(const engine::BoundsInt& b, glm::ivec3 i);
engine::BoundsInt Grown(const engine::BoundsInt& b, int i);
std::array<glm::ivec3, 8> GetCorners(const engine::BoundsInt& b);

// ---- boxes. Places within one are given in parts of its size.

engine::Bounds Grown(const engine::Bounds& bounds, glm::vec3 half);
engine::Bounds Grown(const engine::Bounds& bounds, float h);
engine::Bounds Offset(const engine::Bounds& bounds, glm::vec3 v);
/// The part of the box between two places in it.
engine::Bounds Extract(const engine::Bounds& bounds, glm::vec3 from, glm::vec3 to, bool clamped);
/// Seen along z, and from above.
engine::Rect AsRect(const engine::Bounds& bound);
engine::Rect AsRectTopDown(const engine::Bounds& bound);
glm::vec3 InnerLerp(const engine::Bounds& r, float x, float y, float z);  // not beyond the faces
glm::vec3 InnerLerpUnclamped(const engine::Bounds& r, float x, float y, float z);
/// Along an axis without size: 0 when clamped, else not finite.
glm::vec3 InnerInverseLerp(const engine::Bounds& r, glm::vec3 pos, bool clamped = false);
glm::vec3 RandomPosition(const engine::Bounds& r, engine::Random& random = engine::Random::Shared());
glm::vec3 Clamp(const engine::Bounds& b, glm::vec3 v);
bool Contains(const engine::Bounds& b, const engine::Bounds& another);
/// The box around this one after its corners went from the local space of the matrix to the world, or back.
engine::Bounds ToEnvelopedWorld(const engine::Bounds& bounds, const glm::mat4& localToWorld);
engine::Bounds ToEnvelopedLocal(const engine::Bounds& bounds, const glm::mat4& localToWorld);
/// How far it is along the ray until it leaves the box; 0 if it never does, nothing if it starts outside.
std::optional<float> IntersectRayFromInside(const engine::Bounds& b, const engine::Ray& ray);
/// The faces: smallest x, z, y, then largest x, z, y.
std::array<engine::Plane, 6> GetPlanes(const engine::Bounds& b, bool normalsInside = false);
/// From the smallest to the largest; z changes fastest, then y.
std::array<glm::vec3, 8> GetCorners(const engine::Bounds& b);
std::array<std::pair<glm::vec3, glm::vec3>, 12> GetEdges(const engine::Bounds& b);
/// To the nearest face, from either side of it.
float InsideDistance(const engine::Bounds& b, glm::vec3 pos);
inline glm::vec3 ClosestPointToOutside(const engine::Bounds& /*b*/, glm::vec3 pos) { return pos; }

}  // namespace ElbrinExtra::MathExtensions
