#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

/// A box of small cells with one number in each, from 0 to 255: how strong something is there.
class VolumeTexture : public Asset {
  DESCRIBED(VolumeTexture, engine::Asset)
 public:
  VolumeTexture() : VolumeTexture(glm::ivec3(1)) {}
  /// All zero. Throws when a side has no cell, or more than 2048.
  explicit VolumeTexture(glm::ivec3 size);

  glm::ivec3 Size() const { return size_; }
  /// x runs fastest, then y, then z.
  const std::vector<std::uint8_t>& Cells() const { return cells_; }
  /// For writing. What is written is seen from the next picture on; ask again before writing later.
  std::vector<std::uint8_t>& Change();
  std::uint8_t At(int x, int y, int z) const { return cells_[IndexOf(x, y, z)]; }
  std::size_t IndexOf(int x, int y, int z) const {
    return static_cast<std::size_t>(x) +
           static_cast<std::size_t>(size_.x) *
               (static_cast<std::size_t>(y) +
                static_cast<std::size_t>(size_.y) * static_cast<std::size_t>(z));
  }

  /// Another number after each change.
  std::uint32_t Revision() const { return revision_; }

 private:
  glm::ivec3 size_;
  std::uint32_t revision_ = 1;
  std::vector<std::uint8_t> cells_;
};

}  // namespace engine
