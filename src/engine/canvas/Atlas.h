#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

namespace engine {

/// Packs many small pictures into a large one.
class Atlas {
 public:
  static constexpr int kSize = 2048;

  explicit Atlas(int bytesPerPixel) : bytes_(static_cast<std::size_t>(bytesPerPixel)) {}

  /// Where its upper left corner lies now. Nothing when there is no room left.
  std::optional<glm::ivec2> Add(int width, int height, const std::uint8_t* pixels);
  void Clear();

  const std::uint8_t* Row(int y) const {
    return pixels_.data() + static_cast<std::size_t>(y) * kSize * bytes_;
  }
  /// The rows that have changed since this was asked last: the first, and the one after the last.
  glm::ivec2 TakeNews();
  /// Somebody starts without any.
  void Renew() { news_ = {0, static_cast<int>(pixels_.size() / (kSize * bytes_))}; }

 private:
  std::size_t bytes_;
  std::vector<std::uint8_t> pixels_;  // as many rows as are in use
  int x_ = 1, y_ = 1, height_ = 0;    // the row of pictures that is being filled
  glm::ivec2 news_{kSize, 0};
};

}  // namespace engine
