/*
 * Builds a ribbon mesh anew for each draw list, since its flat side depends on where that list's
 * eye is. WorldPoints brings the points into world space and closes the loop; both the bounds and
 * the mesh start from it. The width is applied after that, so the object's scale does not change
 * it.
 */
#include "engine/render/LineRenderer.h"

#include "engine/base/Ramp.h"
#include "engine/reflect/Describe.h"
#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(LineRenderer) {
  type.Field<&LineRenderer::points>("points");
  type.Field<&LineRenderer::inWorld>("inWorld");
  type.Field<&LineRenderer::closed>("closed");
  type.Field<&LineRenderer::width>("width");
  type.Field<&LineRenderer::widthAlong>("widthAlong");
  type.Field<&LineRenderer::colorAlong>("colorAlong");
}

std::vector<glm::vec3> LineRenderer::WorldPoints() const {
  std::vector<glm::vec3> all = points;
  if (closed && !all.empty()) all.push_back(all.front());
  if (!inWorld) {
    for (glm::vec3& p : all) p = Owner().ToWorld(p);
  }
  return all;
}

Bounds LineRenderer::WorldBounds() const {
  const std::vector<glm::vec3> all = WorldPoints();
  if (all.empty()) return {Owner().Position(), glm::vec3(0)};
  Bounds bounds{all.front(), glm::vec3(0)};
  for (const glm::vec3 p : all) bounds.Include(p);
  // Half a width is added on each side, as the box grows around its centre.
  bounds.size += width;
  return bounds;
}

const Material& LineRenderer::PlainMaterial() const { return PictureMaterial(); }

void LineRenderer::AddTo(DrawList& list) {
  const std::vector<glm::vec3> all = WorldPoints();
  if (all.size() < 2) return;
  const auto mesh = Make<Mesh>();
  MeshData& data = mesh->Change();
  const std::size_t last = all.size() - 1;
  for (std::size_t i = 0; i <= last; ++i) {
    // In a closed line the last point repeats the first, so both take the same neighbours and the
    // seam fits. With A, B, C the list is A, B, C, A: the first A looks back to C, and the last
    // one looks ahead to B.
    const glm::vec3 before = i ? all[i - 1] : closed ? all[last - 1] : all[0];
    const glm::vec3 after = i < last ? all[i + 1] : closed ? all[1] : all[last];
    const glm::vec3 toEye = list.view.ToEye(all[i]);
    glm::vec3 side = glm::cross(after - before, toEye);
    const float length = glm::length(side);
    const float along = static_cast<float>(i) / static_cast<float>(last);
    const float half = width * 0.5f * RampAt(widthAlong, along);
    // Where the line runs straight at the eye, the cross product has no length. Both corners then
    // fall on the point instead of being divided by zero.
    if (length > 0) side *= half / length;
    for (const float edge : {0.0f, 1.0f}) {
      data.positions.push_back(all[i] + side * (1 - 2 * edge));
      data.normals.push_back(toEye);
      data.colors.push_back(RampAt(colorAlong, along));
      data.texCoords[0].push_back({along, edge});
    }
    if (!i) continue;
    const auto k = static_cast<std::uint32_t>(i * 2);
    // Two triangles join this pair of corners to the one before: for i = 1 they are 0, 2, 1 and 1,
    // 2, 3.
    for (const std::uint32_t corner : {k - 2, k, k - 1, k - 1, k, k + 1}) data.triangles[0].push_back(corner);
  }
  list.meshes.push_back(mesh);
  list.AddCopies(*this, *mesh, std::vector<Copy>(1));
}

}  // namespace engine
