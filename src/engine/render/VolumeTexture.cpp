/*
 * Allocates a zeroed box of byte cells within set size limits, and counts a revision whenever they
 * are handed out for writing.
 */
#include "engine/render/VolumeTexture.h"

#include <glm/vector_relational.hpp>
#include <stdexcept>

#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(VolumeTexture) {}

VolumeTexture::VolumeTexture(glm::ivec3 size) : size_(size) {
  constexpr int kLargestSide = 2048;  // that every device can have
  if (glm::any(glm::lessThan(size, glm::ivec3(1))) ||
      glm::any(glm::greaterThan(size, glm::ivec3(kLargestSide)))) {
    throw std::invalid_argument("a volume cannot have this size");
  }
  // The index just past the last layer is the cell count: 4 x 3 x 2 gives 24.
  cells_.resize(IndexOf(0, 0, size.z));
}

std::vector<std::uint8_t>& VolumeTexture::Change() {
  ++revision_;
  return cells_;
}

}  // namespace engine
