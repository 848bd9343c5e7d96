#include "utility/lights/VolumeLights.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/VolumeTexture.h"
#include "utility/core/Math3DUtils.h"
#include "utility/core/MathExtensions.h"

using engine::Bounds;

namespace ElbrinExtra {

DESCRIBE(VolumeLightData) {}

DESCRIBE(VolumeLights) {
  type.Field<&VolumeLights::voxelSize>("voxelSize");
  type.Field<&VolumeLights::targetTransform>("targetTransform");
  type.Field<&VolumeLights::targetLightsRoot>("targetLightsRoot");
  type.Field<&VolumeLights::targetData>("targetData");
}

namespace {

constexpr std::size_t kManyVoxels = 100000;  // from here on, those far from all lights are passed over

/// Boxes that meet, as one.
std::vector<Bounds> Merge(const std::vector<Bounds>& boxes) {
  std::vector<Bounds> merged;
  for (const Bounds& box : boxes) {
    const auto met =
        std::find_if(merged.begin(), merged.end(), [&box](const Bounds& one) { return one.Meets(box); });
    if (met == merged.end()) {
      merged.push_back(box);
    } else {
      met->Include(box);
    }
  }
  return merged;
}

bool AnyContains(const std::vector<Bounds>& boxes, glm::vec3 place) {
  return std::any_of(boxes.begin(), boxes.end(), [place](const Bounds& box) { return box.Contains(place); });
}

}  // namespace

engine::Transform& VolumeLights::LightsRoot() const { return targetLightsRoot ? *targetLightsRoot : Owner(); }

std::vector<AVolLight*> VolumeLights::GetLights() const { return LightsRoot().GetAllInChildren<AVolLight>(); }

VolumeLights::Plan VolumeLights::PreCalculate() const {
  Plan plan;
  plan.lights = GetLights();
  for (const AVolLight* light : plan.lights) plan.boxes.push_back(light->GetWorldBounds());
  plan.box = Math3DUtils::UnionBounds(plan.boxes);
  for (int axis = 0; axis < 3; ++axis) {
    const float edge = voxelSize[axis];
    if (edge > 0) plan.resolution[axis] = std::max(1, engine::ToInt(std::ceil(plan.box.size[axis] / edge)));
  }
  return plan;
}

VolumeLights::SubRes VolumeLights::CalculateSubRes(const Bounds& box, glm::ivec3 resolution,
                                                   const Bounds& part) {
  SubRes cells;
  const glm::vec3 low = box.Min(), high = box.Max(), from = part.Min(), to = part.Max();
  for (int axis = 0; axis < 3; ++axis) {
    const auto count = static_cast<float>(resolution[axis]);
    const auto at = [&](glm::vec3 p) { return engine::InverseLerp(low[axis], high[axis], p[axis]) * count; };
    cells.min[axis] = engine::ToInt(std::floor(at(from)));
    cells.max[axis] = engine::ToInt(std::ceil(at(to)));
  }
  cells.size = cells.max - cells.min;
  return cells;
}

Bounds VolumeLights::Bake(std::shared_ptr<engine::VolumeTexture>& texture,
                          const std::optional<Bounds>& boundsToUpdate,
                          const std::function<void(int, float)>& onBakeProgress) const {
  const Plan plan = PreCalculate();
  const Bounds part = boundsToUpdate.value_or(plan.box);
  const SubRes cells = CalculateSubRes(plan.box, plan.resolution, part);
  if (!texture || texture->Size() != plan.resolution)
    texture = engine::Make<engine::VolumeTexture>(plan.resolution);
  std::vector<std::uint8_t>& voxels = texture->Change();
  const bool passesOver = voxels.size() >= kManyVoxels;
  const std::vector<Bounds> merged = passesOver ? Merge(plan.boxes) : std::vector<Bounds>();

  const auto valueAt = [&](glm::vec3 place) {
    float sum = 0;
    for (std::size_t i = 0; i < plan.lights.size(); ++i) {
      if (plan.boxes[i].Meets(part) && plan.boxes[i].Contains(place)) sum += plan.lights[i]->GetValue(place);
    }
    return engine::Clamp01(sum);
  };
  const int count = cells.size.x * cells.size.y * cells.size.z;
  int index = 0;
  for (int z = cells.min.z; z < cells.max.z; ++z) {
    for (int y = cells.min.y; y < cells.max.y; ++y) {
      for (int x = cells.min.x; x < cells.max.x; ++x, ++index) {
        const glm::vec3 middle = (glm::vec3(x, y, z) + 0.5f) / glm::vec3(plan.resolution);
        const glm::vec3 place = plan.box.Min() + plan.box.size * middle;
        if (passesOver && !AnyContains(merged, place)) continue;
        voxels[texture->IndexOf(x, y, z)] =
            static_cast<std::uint8_t>(engine::RoundToInt(valueAt(place) * 255));
        if (onBakeProgress) onBakeProgress(index, static_cast<float>(index) / static_cast<float>(count));
      }
    }
  }
  if (onBakeProgress) onBakeProgress(count, 1);
  return plan.box;
}

void VolumeLights::BakeTarget() const {
  if (!targetData || targetData->lightsMap) return;
  const Bounds box = Bake(targetData->lightsMap);
  const glm::mat4 toSpace = Space().WorldToLocal();
  const auto corners = MathExtensions::GetCorners(box);
  std::transform(corners.begin(), corners.end(), targetData->inverseTransformedCorners.begin(),
                 [&toSpace](glm::vec3 corner) { return glm::vec3(toSpace * glm::vec4(corner, 1)); });
  targetData->intermediateTransformation =
      toSpace * glm::scale(glm::translate(glm::mat4(1), box.Min()), box.size);
}

glm::mat4 VolumeLights::TargetToWorld() const {
  return targetData ? Space().LocalToWorld() * targetData->intermediateTransformation : glm::mat4(1);
}

}  // namespace ElbrinExtra
