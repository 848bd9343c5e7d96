#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/base/RectInt.h"
#include "utility/core/Grid.h"

// Grids made of flat lists, of other grids and of parts of them. A flat list holds row after row.
// Move an old result in as `nonAlloc`, and its memory serves again when it has the right size.

namespace ElbrinExtra::ArrayUtils {

/// What the last row has too many keeps its value.
template <std::ranges::random_access_range R, class F>
auto To2D(
    R&& arr, int width, F&& convert,
    Grid<std::remove_cvref_t<std::invoke_result_t<F&, std::ranges::range_reference_t<R>>>> nonAlloc = {}) {
  if (width < 1) throw std::invalid_argument("A grid needs a width");
  const auto count = static_cast<int>(std::ranges::size(arr));
  const int height = count / width + (count % width > 0 ? 1 : 0);
  if (nonAlloc.Width() != width || nonAlloc.Height() != height) nonAlloc = {width, height};
  for (int i = 0; i < count; ++i) nonAlloc(i % width, i / width) = convert(std::ranges::begin(arr)[i]);
  return nonAlloc;
}
template <std::ranges::random_access_range R>
Grid<std::ranges::range_value_t<R>> To2D(R&& arr, int width,
                                         Grid<std::ranges::range_value_t<R>> nonAlloc = {}) {
  return To2D(arr, width, std::identity(), std::move(nonAlloc));
}

template <class T, class F>
auto To1D(const Grid<T>& arr2, F&& convert,
          std::vector<std::remove_cvref_t<std::invoke_result_t<F&, const T&>>> nonAlloc = {}) {
  nonAlloc.resize(arr2.Cells().size());
  std::transform(arr2.Cells().begin(), arr2.Cells().end(), nonAlloc.begin(), convert);
  return nonAlloc;
}
template <class T> std::vector<T> To1D(const Grid<T>& arr2, std::vector<T> nonAlloc = {}) {
  return To1D(arr2, std::identity(), std::move(nonAlloc));
}

/// The same grid of another type: `Convert<bool>(heights, [](int h) { return h > 0; })`. Without a conversion
/// all cells have the default value.
template <class K, class T>
Grid<K> Convert(const Grid<T>& arr, const std::type_identity_t<std::function<K(const T&)>>& conversion = {},
                Grid<K> nonAlloc = {}) {
  if (nonAlloc.Width() != arr.Width() || nonAlloc.Height() != arr.Height())
    nonAlloc = {arr.Width(), arr.Height()};
  for (int y = 0; y < arr.Height(); ++y) {
    for (int x = 0; x < arr.Width(); ++x) nonAlloc(x, y) = conversion ? conversion(arr(x, y)) : K();
  }
  return nonAlloc;
}

/// Makes the content larger or smaller around a pivot, which is the middle unless given in parts of the size.
/// What comes from outside is `defaultVal`. A given `nonAlloc` is at least as large as `arr`.
template <class T>
Grid<T> Scale2DContent(const Grid<T>& arr, float scale, std::optional<glm::vec2> normPivot = {},
                       const std::type_identity_t<T>& defaultVal = {},
                       std::type_identity_t<std::optional<Grid<T>>> nonAlloc = {}) {
  Grid<T> scaled = nonAlloc ? std::move(*nonAlloc) : Grid<T>(arr.Width(), arr.Height());
  const glm::vec2 pivot = normPivot.value_or(glm::vec2(0.5f)) * glm::vec2(arr.Width(), arr.Height());
  for (int y = 0; y < arr.Height(); ++y) {
    for (int x = 0; x < arr.Width(); ++x) {
      const glm::vec2 source = pivot + (glm::vec2(x, y) - pivot) / scale;
      const int sx = engine::ToInt(source.x), sy = engine::ToInt(source.y);
      scaled(x, y) = arr.Contains(sx, sy) ? arr(sx, sy) : defaultVal;
    }
  }
  return scaled;
}

// The cells of an area. One that reaches outside throws.

template <class T> Grid<T> RectIntSelect2D(const Grid<T>& list, engine::RectInt area) {
  Grid<T> cells(area.width, area.height);
  for (int y = 0; y < area.height; ++y) {
    for (int x = 0; x < area.width; ++x) cells(x, y) = list(area.x + x, area.y + y);
  }
  return cells;
}
template <std::ranges::random_access_range R>
Grid<std::ranges::range_value_t<R>> RectIntSelect2D(R&& list, int width, engine::RectInt area) {
  const auto count = static_cast<std::int64_t>(std::ranges::size(list));
  Grid<std::ranges::range_value_t<R>> cells(area.width, area.height);
  for (int y = 0; y < area.height; ++y) {
    for (int x = 0; x < area.width; ++x) {
      const int column = area.x + x;
      const std::int64_t index = column + std::int64_t{width} * (area.y + y);
      if (column < 0 || column >= width || index < 0 || index >= count)
        throw std::out_of_range("Area outside the list");
      cells(x, y) = std::ranges::begin(list)[index];
    }
  }
  return cells;
}
template <class T> std::vector<T> RectIntSelect1D(const Grid<T>& list, int /*width*/, engine::RectInt area) {
  return To1D(RectIntSelect2D(list, area));
}
template <std::ranges::random_access_range R>
std::vector<std::ranges::range_value_t<R>> RectIntSelect1D(R&& list, int width, engine::RectInt area) {
  return To1D(RectIntSelect2D(list, width, area));
}

}  // namespace ElbrinExtra::ArrayUtils
