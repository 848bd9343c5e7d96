#pragma once
#include <array>
#include <glm/mat4x4.hpp>
#include <memory>

#include "engine/content/Asset.h"

namespace engine {
class VolumeTexture;
}

namespace ElbrinExtra {

/// Where the air is light, worked out while the game runs. All who share it show the same.
class VolumeLightData : public engine::Asset {
  DESCRIBED(VolumeLightData, engine::Asset)
 public:
  std::shared_ptr<engine::VolumeTexture> lightsMap;  // null until somebody has worked it out
  // In the space of whoever shows it: the corners of the map's box, and the way there from the map, which
  // goes from (0, 0, 0) to (1, 1, 1).
  std::array<glm::vec3, 8> inverseTransformedCorners{};
  glm::mat4 intermediateTransformation{1};
};

}  // namespace ElbrinExtra
