#pragma once
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <utility>

#include "engine/base/RectInt.h"
#include "utility/core/ToIntType.h"

namespace ElbrinExtra::MathUtils {

// ---- between and around two bounds

/// The upper bound counts first when the two are reversed.
double Clamp(double value, double min, double max);
double Lerp(double a, double b, double t);  // not beyond either
double LerpUnclamped(double a, double b, double t);
double InverseLerp(double a, double b, double x);
double InverseLerpUnclamped(double a, double b, double x);
float InverseLerpUnclamped(float a, float b, float x);
/// Starts again at `a` behind `b`.
double Repeat(double d, double a, double b);
/// Turns around at both bounds.
double PingPong(double d, double a, double b);

/// From 0 up to `count`, as a position in a ring: -1 is the last one. 0 when there is none.
std::int32_t Repeat(std::int32_t value, std::int32_t count);
/// Rises from 0 to `max` and falls back to 0.
float PingPong(float value, std::int32_t max);

/// 1 for a power below 1. Whole numbers wrap around.
std::int32_t PositiveIntPow(std::int32_t i, std::int32_t p);
float PositiveIntPow(float i, std::int32_t p);
double PositiveIntPow(double i, std::int32_t p);

/// The nearest of `steps` values from `from` to `to`; not-a-number for fewer than two.
float StepSnap(float from, float to, float value, std::int32_t steps);
/// An arch over 0 to 1 with its top in the middle.
float GetNormalizedBellHeight(float topHeight, float x);

template <class T> void Order(T& t1, T& t2) {
  if (t2 < t1) std::swap(t1, t2);
}

/// The value so many places further in `values`, which hold all of an enumeration in ascending order; nothing
/// beyond the ends, unless it loops.
template <class E>
std::optional<E> ShiftEnum(E val, std::int32_t shift, bool loop,
                           std::span<const std::type_identity_t<E>> values) {
  const auto count = static_cast<std::int64_t>(values.size());
  for (std::int64_t i = 0; i < count; ++i) {
    if (values[i] != val) continue;
    std::int64_t shifted = i + shift;
    if (loop) shifted = (shifted % count + count) % count;
    if (shifted < 0 || shifted >= count) return std::nullopt;
    return values[shifted];
  }
  return std::nullopt;
}

// ---- statistics and fitting

struct Statistics {
  float mean, variance, stdDev;
};
/// Throws when there are no values.
Statistics CalculateBasicStatistics(std::span<const float> vals);

/// How many equal elements fill a length.
struct IdealCount {
  std::int32_t count;
  float size;
  bool isDefault;  // the wanted count fits
};
IdealCount CalculateIdealCount(float availableSpace, float minSize, float maxSize, std::int32_t defaultCount);
/// Columns and rows of a grid for so many elements, with a ratio of columns to rows within the bounds if
/// there is such a grid.
glm::ivec2 CalculateIdealCount(std::int32_t elementCount, float minCRRatio, float maxCRRatio);

// ---- grids, stored row after row. `w` is the width of a row; coordinates in a grid without width are 0.

glm::ivec2 IndexToCoords(std::int32_t i, std::int32_t w);
std::int32_t CoordsToIndex(std::int32_t x, std::int32_t y, std::int32_t w);
inline std::int32_t CoordsToIndex(glm::ivec2 v, std::int32_t w) { return CoordsToIndex(v.x, v.y, w); }
/// The same place in a grid of another size.
glm::ivec2 ScaleCoords(glm::ivec2 coords, glm::ivec2 sizeFrom, glm::ivec2 sizeTo,
                       ToIntType toIntType = ToIntType::Floor);
std::int32_t ScaleIndex(std::int32_t i, glm::ivec2 sizeFrom, glm::ivec2 sizeTo,
                        ToIntType toIntType = ToIntType::Floor);

// Each cell of an area, column by column: its place in the whole grid, then its place in the area, either as
// an index (1D) or as x and y (2D).
void Recoords1D1D(std::int32_t width, const engine::RectInt& area,
                  const std::function<void(int, int)>& action);
void Recoords1D2D(std::int32_t width, const engine::RectInt& area,
                  const std::function<void(int, int, int)>& action);
void Recoords2D2D(const engine::RectInt& area, const std::function<void(int, int, int, int)>& action);
void Recoords2D1D(const engine::RectInt& area, const std::function<void(int, int, int)>& action);

}  // namespace ElbrinExtra::MathUtils
