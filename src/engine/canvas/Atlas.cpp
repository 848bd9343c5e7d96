/*
 * Fills rows of pictures from left to right and opens a new row below when one is full. It grows
 * its pixels only as far down as needed and remembers the rows touched, for TakeNews to hand out.
 */
#include "engine/canvas/Atlas.h"

#include <algorithm>
#include <utility>

namespace engine {

std::optional<glm::ivec2> Atlas::Add(int width, int height, const std::uint8_t* pixels) {
  if (x_ + width + 1 > kSize) {
    x_ = 1;
    y_ += height_ + 1;
    height_ = 0;
  }
  // After a wrap x_ is 1, so the widest picture that fits is kSize - 2, with a free pixel at each
  // side.
  if (width + 2 > kSize || y_ + height + 1 > kSize) return std::nullopt;
  const glm::ivec2 place(x_, y_);
  x_ += width + 1;  // a free pixel keeps neighbours from showing
  height_ = std::max(height_, height);

  const std::size_t row = kSize * bytes_, rows = static_cast<std::size_t>(place.y + height + 1);
  if (pixels_.size() < rows * row) pixels_.resize(rows * row);
  for (int y = 0; y < height; ++y) {
    const std::uint8_t* from = pixels + static_cast<std::size_t>(y * width) * bytes_;
    const std::size_t to =
        static_cast<std::size_t>(place.y + y) * row + static_cast<std::size_t>(place.x) * bytes_;
    std::copy_n(from, static_cast<std::size_t>(width) * bytes_, pixels_.data() + to);
  }
  news_ = {std::min(news_.x, place.y - 1), std::max(news_.y, place.y + height + 1)};
  return place;
}

void Atlas::Clear() {
  std::fill(pixels_.begin(), pixels_.end(), std::uint8_t{0});
  x_ = y_ = 1;
  height_ = 0;
}

glm::ivec2 Atlas::TakeNews() { return std::exchange(news_, {kSize, 0}); }

}  // namespace engine
