#pragma once
#include <cstddef>
#include <stdexcept>
#include <vector>

namespace ElbrinExtra {

/// Cells in columns and rows: `grid(x, y)`. A cell outside throws.
template <class T> class Grid {
 public:
  Grid() = default;
  Grid(int width, int height) : width_(width), height_(height) {
    if (width < 0 || height < 0) throw std::invalid_argument("A grid has no negative size");
    cells_.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
  }

  int Width() const { return width_; }
  int Height() const { return height_; }
  bool Contains(int x, int y) const { return x >= 0 && x < width_ && y >= 0 && y < height_; }

  auto operator()(int x, int y) -> typename std::vector<T>::reference { return cells_[IndexOf(x, y)]; }
  auto operator()(int x, int y) const -> typename std::vector<T>::const_reference {
    return cells_[IndexOf(x, y)];
  }
  /// Row after row, from y = 0 on.
  const std::vector<T>& Cells() const { return cells_; }

  bool operator==(const Grid&) const = default;

 private:
  std::size_t IndexOf(int x, int y) const {
    if (!Contains(x, y)) [[unlikely]]
      throw std::out_of_range("Cell outside the grid");
    return static_cast<std::size_t>(y) * static_cast<std::size_t>(width_) + static_cast<std::size_t>(x);
  }

  int width_ = 0, height_ = 0;
  std::vector<T> cells_;
};

}  // namespace ElbrinExtra
