#include "utility/presentation/OtherBounds.h"

#include <algorithm>
#include <cmath>

#include "engine/render/MeshRenderer.h"
#include "utility/core/MathExtensions.h"
#include "utility/presentation/ObjectBounds.h"

using namespace engine;

namespace ElbrinExtra {

Bounds ObjectUtils::GetAccurateLocalMeshBounds(const SceneObject& object, bool includeInactive) {
  std::vector<glm::vec3> corners;
  const glm::mat4 toHere = object.WorldToLocal();
  for (const MeshRenderer* renderer : object.GetAllInChildren<MeshRenderer>(includeInactive)) {
    if (!renderer->SharedMesh()) continue;
    const glm::mat4 way = toHere * renderer->Owner().LocalToWorld();
    for (const glm::vec3 corner : MathExtensions::GetCorners(renderer->LocalBounds())) {
      corners.push_back(glm::vec3(way * glm::vec4(corner, 1)));
    }
  }
  return Math3DUtils::GetBounds(corners);
}

void ObjectUtils::DistributeObjects(const std::vector<SceneObject*>& objects, Transform& parent,
                                    glm::vec2 spacing, float minRowX) {
  float total = 0;
  for (SceneObject* object : objects) total += GetRendererBounds(*object, true).size.x + spacing.x;
  const float row = std::max(minRowX, std::sqrt(total));
  glm::vec3 at(0);
  float height = 0;
  for (SceneObject* object : objects) {
    const Bounds bounds = GetRendererBounds(*object, true);
    const float width = bounds.size.x + spacing.x;
    if (at.x + width > row) {
      at = {0, at.y + height + spacing.y, 0};
      height = 0;
    }
    object->SetPosition(object->Position() + at - bounds.Min());
    height = std::max(height, bounds.size.y);
    at.x += width;
  }
  const glm::vec3 offset = parent.Position() - GetRendererBounds(parent, true).center;
  for (SceneObject* object : objects) object->SetPosition(object->Position() + offset);
}

}  // namespace ElbrinExtra

Bounds Tavomir::Utilities::GetCombinedBounds(const Renderer& renderer, bool inactive) {
  Bounds bounds = renderer.WorldBounds();
  for (const Renderer* below : renderer.Owner().GetAllInChildren<Renderer>(inactive))
    bounds.Include(below->WorldBounds());
  return bounds;
}
