/*
 * Small numeric helpers: mapping between two bounds, folding values into a repeating span, powers,
 * statistics, fitting and grid arithmetic. The bounded functions turn a value into a fraction of
 * the way from `a` to `b`, limit or fold that fraction, and scale it back. The grid functions all
 * rest on one layout, index = x + y * width, and the Recoords variants share a single loop in
 * Recoords2D2D. Nothing here keeps state.
 */
#include "utility/core/MathUtils.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/base/Numbers.h"

namespace ElbrinExtra::MathUtils {
namespace {

/// Kept to [0, 1]; not-a-number stays.
double Part(double t) { return t > 1 ? 1 : t <= 0 ? 0 : t; }

/// How far `t` is into its turn, counted from `a` on: downward from `b` for negative turns.
double WithinTurn(double t) {
  const double rest = std::abs(t - std::trunc(t));
  return t < 0 ? 1 - rest : rest;
}

// Squares `base` once per binary digit of `power` and multiplies in the squares whose digit is 1:
// power 5 is 101, so the result takes base and base^4. A power below 1 skips the loop and leaves
// 1.
template <class N> N Power(N base, std::int32_t power) {
  N result = 1;
  for (; power > 0; power /= 2) {
    if (power % 2 == 1) result *= base;
    base *= base;
  }
  return result;
}

}  // namespace

// Not-a-number fails both comparisons and comes back unchanged.
double Clamp(double value, double min, double max) { return value > max ? max : value < min ? min : value; }
double Lerp(double a, double b, double t) { return a + (b - a) * Part(t); }
double LerpUnclamped(double a, double b, double t) { return a + (b - a) * t; }
// With a == b the division by zero gives an infinity, which becomes 1 for x above `a` and 0 below;
// x == a gives not-a-number.
double InverseLerp(double a, double b, double x) { return Part((x - a) / (b - a)); }
double InverseLerpUnclamped(double a, double b, double x) { return (x - a) / (b - a); }
float InverseLerpUnclamped(float a, float b, float x) { return (x - a) / (b - a); }

double Repeat(double d, double a, double b) {
  // Equal bounds would divide by zero below. Otherwise, 7 between 2 and 5 is 1.67 turns, and the
  // 0.67 left over gives 4.
  if (a == b) return a;
  return a + (b - a) * WithinTurn((d - a) / (b - a));
}

double PingPong(double d, double a, double b) {
  if (a == b) return a;
  const double turns = (d - a) / (b - a);
  const double way = (b - a) * WithinTurn(turns);
  // Odd turns run back from `b`: 7 between 0 and 5 is 1.4 turns, so 5 - 2 = 3. The test is against
  // 0 because fmod gives -1 for negative odd turns.
  return std::fmod(std::floor(turns), 2) == 0 ? a + way : b - way;
}

std::int32_t Repeat(std::int32_t value, std::int32_t count) {
  if (count < 1) return 0;
  // The remainder takes the sign of `value`, so -1 in a ring of 5 leaves -1 and needs `count`
  // added to become 4.
  const std::int32_t rest = value % count;
  return rest < 0 ? rest + count : rest;
}

float PingPong(float value, std::int32_t max) {
  if (max < 1) return 0;
  // Counts stretches of length `max`, rounded up; even ones fall. For 7 and a `max` of 5 the turn
  // is 2, which gives 10 - 7 = 3.
  const double turn = std::ceil(value / static_cast<double>(max));
  return static_cast<float>(std::fmod(turn, 2) == 0 ? max * turn - value : value - max * (turn - 1));
}

std::int32_t PositiveIntPow(std::int32_t i, std::int32_t p) {
  // Multiplies unsigned, where overflow wraps; in signed arithmetic it would be undefined.
  return static_cast<std::int32_t>(Power(static_cast<std::uint32_t>(i), p));
}
float PositiveIntPow(float i, std::int32_t p) { return Power(i, p); }
double PositiveIntPow(double i, std::int32_t p) { return Power(i, p); }

float StepSnap(float from, float to, float value, std::int32_t steps) {
  if (steps < 2) return std::numeric_limits<float>::quiet_NaN();
  // `steps` values have one gap fewer between them. From 0 to 10 in 5 steps, 6 lies at 0.6 * 4 =
  // 2.4, rounds to 2 and gives 2 / 4 of the way, which is 5.
  const auto last = static_cast<float>(steps - 1);
  return from + (to - from) *
                    engine::Clamp01(engine::RoundToEven(engine::InverseLerp(from, to, value) * last) / last);
}

float GetNormalizedBellHeight(float topHeight, float x) {
  // A parabola that is 0 at x = 0 and x = 1, and for a positive height negative outside them.
  return topHeight - 4 * topHeight * (x - 0.5f) * (x - 0.5f);
}

Statistics CalculateBasicStatistics(std::span<const float> vals) {
  if (vals.empty()) throw std::invalid_argument("No values to take statistics of");
  const auto count = static_cast<double>(vals.size());
  double sum = 0, squares = 0;
  for (const float v : vals) sum += v;
  // The squares need the finished mean, hence two passes over the values. Sums are kept in double
  // and narrowed only in the result.
  const double mean = sum / count;
  for (const float v : vals) squares += (v - mean) * (v - mean);
  // Divides by the full count, not by one less: 1 and 3 have a variance of 1.
  const double variance = squares / count;
  return {static_cast<float>(mean), static_cast<float>(variance), static_cast<float>(std::sqrt(variance))};
}

IdealCount CalculateIdealCount(float availableSpace, float minSize, float maxSize,
                               std::int32_t defaultCount) {
  // The largest size gives the fewest elements and the smallest the most. A space of 100 with
  // sizes 20 to 30 allows 3 to 5, so a wanted 8 becomes 5 of size 20. At least 1 keeps the
  // division below valid.
  const std::int32_t least = std::max(1, engine::ToInt(std::floor(availableSpace / maxSize)));
  const std::int32_t most = std::max(1, engine::ToInt(std::floor(availableSpace / minSize)));
  const std::int32_t count = defaultCount < least ? least : std::min(defaultCount, most);
  return {count, availableSpace / static_cast<float>(count), least <= defaultCount && defaultCount <= most};
}

glm::ivec2 CalculateIdealCount(std::int32_t elementCount, float minCRRatio, float maxCRRatio) {
  if (maxCRRatio < minCRRatio || elementCount < 2 || minCRRatio <= 0.001f || maxCRRatio <= 0.001f)
    return {1, 1};
  // Starts from a square that holds all elements. Each step keeps columns * rows >= elementCount:
  // a side shrinks only if the rest still suffices, otherwise the other side grows. Ten elements
  // with a ratio of 2 to 3 go 4x4, 4x3, 5x3, 5x2.
  std::int64_t columns = engine::ToInt(std::ceil(std::sqrt(static_cast<double>(elementCount)))),
               rows = columns;
  // No ratio may lie within narrow bounds: then it swings around them, and stops after a while.
  for (int tries = 0; tries <= 10'000; ++tries) {
    const float ratio = static_cast<float>(columns) / static_cast<float>(rows);
    if (ratio < minCRRatio) {
      (rows - 1) * columns < elementCount ? ++columns : --rows;
    } else if (ratio > maxCRRatio) {
      (columns - 1) * rows < elementCount ? ++rows : --columns;
    } else {
      break;
    }
  }
  return {columns, rows};
}

glm::ivec2 IndexToCoords(std::int32_t i, std::int32_t w) {
  if (w == 0) return {0, 0};
  const std::int64_t index = i;  // the smallest one divided by -1 is out of range
  return {static_cast<std::int32_t>(index % w), static_cast<std::int32_t>(index / w)};
}

std::int32_t CoordsToIndex(std::int32_t x, std::int32_t y, std::int32_t w) {
  return engine::WrapAdd(x, engine::WrapMultiply(y, w));
}

glm::ivec2 ScaleCoords(glm::ivec2 coords, glm::ivec2 sizeFrom, glm::ivec2 sizeTo, ToIntType toIntType) {
  // Besides saving work, this keeps large coordinates exact, as the way through float below may
  // round them.
  if (sizeFrom == sizeTo) return coords;
  const auto scale = [toIntType](std::int32_t at, std::int32_t from, std::int32_t to) {
    // Multiplies before dividing, so that the fraction survives until `toIntType` decides on it: 3
    // of 4 scaled to 8 is 24 / 4 = 6.
    const auto product = static_cast<float>(engine::WrapMultiply(at, to));
    return from == 0 ? 0 : ToIntTypeExt::ToInt(toIntType, product / static_cast<float>(from));
  };
  return {scale(coords.x, sizeFrom.x, sizeTo.x), scale(coords.y, sizeFrom.y, sizeTo.y)};
}

std::int32_t ScaleIndex(std::int32_t i, glm::ivec2 sizeFrom, glm::ivec2 sizeTo, ToIntType toIntType) {
  // Index 5 in a 4x4 grid is (1, 1), which scales to (2, 2) in 8x8 and becomes 2 + 2 * 8 = 18.
  return CoordsToIndex(ScaleCoords(IndexToCoords(i, sizeFrom.x), sizeFrom, sizeTo, toIntType), sizeTo.x);
}

void Recoords2D2D(const engine::RectInt& area, const std::function<void(int, int, int, int)>& action) {
  if (!action) return;
  for (int x = 0; x < area.width; ++x) {
    for (int y = 0; y < area.height; ++y) action(area.x + x, area.y + y, x, y);
  }
}

void Recoords1D1D(std::int32_t width, const engine::RectInt& area,
                  const std::function<void(int, int)>& action) {
  // Checked here as well, because the lambda passed on is never empty and would hide an empty
  // `action` from Recoords2D2D.
  if (!action) return;
  Recoords2D2D(area, [&](int gridX, int gridY, int x, int y) {
    // The two indices use different row widths. In a grid 10 wide with a 4x2 area at (2, 3), cell
    // (1, 1) is 43 in the grid and 5 in the area.
    action(CoordsToIndex(gridX, gridY, width), CoordsToIndex(x, y, area.width));
  });
}

void Recoords1D2D(std::int32_t width, const engine::RectInt& area,
                  const std::function<void(int, int, int)>& action) {
  if (!action) return;
  Recoords2D2D(area,
               [&](int gridX, int gridY, int x, int y) { action(CoordsToIndex(gridX, gridY, width), x, y); });
}

void Recoords2D1D(const engine::RectInt& area, const std::function<void(int, int, int)>& action) {
  if (!action) return;
  Recoords2D2D(area, [&](int gridX, int gridY, int x, int y) {
    action(gridX, gridY, CoordsToIndex(x, y, area.width));
  });
}

}  // namespace ElbrinExtra::MathUtils
