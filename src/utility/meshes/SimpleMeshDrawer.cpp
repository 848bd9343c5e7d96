#include "utility/meshes/SimpleMeshDrawer.h"

#include "engine/base/Random.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Outline.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "utility/runtime/ObjectExtensions.h"

using engine::Mesh;

namespace ElbrinExtra::Shadows {

DESCRIBE(SimpleMeshDrawer) {
  type.Field<&SimpleMeshDrawer::path>("path");
  type.Field<&SimpleMeshDrawer::holes>("holes");
  type.Field<&SimpleMeshDrawer::reverseTriangles>("reverseTriangles");
  type.Field<&SimpleMeshDrawer::bakeOnStart>("bakeOnStart");
  type.Method<&SimpleMeshDrawer::Bake>("Bake");
}

engine::MeshRenderer* SimpleMeshDrawer::MF() const {
  return ObjectExtensions::AutoGetAndCache(this, renderer_, true);
}

void SimpleMeshDrawer::OnStart() {
  if (bakeOnStart) Bake();
}

void SimpleMeshDrawer::Bake() {
  ClearBaked();  // its last user lets a mesh go before the next one is made
  Show(DoBake());
}

void SimpleMeshDrawer::Show(std::shared_ptr<Mesh> mesh) {
  bakedMesh_ = std::move(mesh);
  if (engine::MeshRenderer* renderer = MF()) renderer->SetSharedMesh(bakedMesh_);
}

namespace {

/// Tells meshes of objects with the same name apart. The game's own random numbers stay as they are.
struct NameNumbers {
  engine::Random random;
};

}  // namespace

std::vector<glm::vec2> SimpleMeshDrawer::ToContour(const std::vector<glm::vec3>& localPoints) {
  std::vector<glm::vec2> contour;
  for (const glm::vec3 point : localPoints) contour.push_back({point.x, point.z});
  return contour;
}

std::shared_ptr<Mesh> SimpleMeshDrawer::DoBake() const {
  const auto mesh = engine::Make<Mesh>();
  const float number = engine::Static<NameNumbers>().random.Value();
  mesh->SetName(engine::Format("drawn_mesh_{0}_{1}", Owner().Name(), number));
  if (path.Count() < 3) return mesh;
  const std::vector<glm::vec2> outline = engine::Counterclockwise(ToContour(path.points));
  std::vector<std::vector<glm::vec2>> gaps;
  for (const Pathing::LinearPath& hole : holes) {
    if (hole.Count() > 2) gaps.push_back(ToContour(hole.points));
  }
  engine::MeshData& data = mesh->Change();
  const auto addCorners = [&data](const std::vector<glm::vec2>& points) {
    for (const glm::vec2 point : points) data.positions.push_back({point.x, 0, point.y});
  };
  addCorners(outline);
  for (const auto& gap : gaps) addCorners(gap);
  data.normals.assign(data.positions.size(), glm::vec3(0, 1, 0));
  std::vector<std::uint32_t>& corners = data.triangles[0];
  for (const auto& [a, b, c] : engine::Triangulate(outline, gaps)) {
    for (const std::size_t corner : {a, c, b}) corners.push_back(static_cast<std::uint32_t>(corner));
  }
  if (reverseTriangles) std::reverse(corners.begin(), corners.end());
  return mesh;
}

}  // namespace ElbrinExtra::Shadows
