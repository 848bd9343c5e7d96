#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "utility/lights/AVolLight.h"
#include "utility/lights/VolumeLightData.h"

namespace ElbrinExtra {

/// Adds up the shapes of light below an object, for each small box of the air around them.
class VolumeLights : public engine::Component {
  DESCRIBED(VolumeLights, engine::Component)
 public:
  glm::vec3 voxelSize{0.15f};                      // in the world; an axis with 0 gets one box
  engine::Ref<engine::Transform> targetTransform;  // in whose space the data is kept; else in its own
  engine::Ref<engine::Transform> targetLightsRoot;
  engine::Ref<VolumeLightData> targetData;

  engine::Transform& LightsRoot() const;
  std::vector<AVolLight*> GetLights() const;

  struct Plan {
    std::vector<AVolLight*> lights;
    std::vector<engine::Bounds> boxes;  // of each light, in the world
    engine::Bounds box;                 // around them all
    glm::ivec3 resolution{1};
  };
  Plan PreCalculate() const;

  struct SubRes {
    glm::ivec3 min{0}, max{0};  // the last ones don't belong to it
    glm::ivec3 size{0};
  };
  /// The cells that a part of the box touches.
  static SubRes CalculateSubRes(const engine::Bounds& box, glm::ivec3 resolution, const engine::Bounds& part);

  /// Works out the map, or only what lies in a part of the world, and gives the box that it fills. A texture
  /// of another size is replaced.
  engine::Bounds Bake(std::shared_ptr<engine::VolumeTexture>& texture,
                      const std::optional<engine::Bounds>& boundsToUpdate = {},
                      const std::function<void(int index, float part)>& onBakeProgress = {}) const;

  /// Fills `targetData`, unless somebody has.
  void BakeTarget() const;
  /// From its map to the world.
  glm::mat4 TargetToWorld() const;

 private:
  const engine::Transform& Space() const { return targetTransform ? *targetTransform : Owner(); }
};

}  // namespace ElbrinExtra
