#pragma once
#include <memory>
#include <vector>

#include "engine/base/Plane.h"
#include "engine/reflect/Type.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"
#include "utility/core/Grid.h"

namespace engine {
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace ElbrinExtra::Shadows {

/// Draws the shadow of some objects as a flat mesh at its own height, in place of the real one. It is shown
/// by the renderer on its object or below, and does not move when they do.
class ShadowMeshMaker : public engine::Component {
  DESCRIBED(ShadowMeshMaker, engine::Component)
 public:
  std::vector<engine::Ref<engine::SceneObject>> targets;
  int resolution = 128;           // cells along each side of the shadow
  glm::vec3 offset{0, 0.05f, 0};  // of the mesh, so that the ground does not hide it
  bool bakeOnStart = false;
  bool disableOriginalCastShadow = true;

  void Bake();  // in the light of the sun
  void Bake(glm::vec3 dir);
  void ClearBaked();
  engine::Mesh* BakedMesh() const { return bakedMesh_.get(); }
  void SetBakedMesh(std::shared_ptr<engine::Mesh> mesh) { bakedMesh_ = std::move(mesh); }
  engine::MeshRenderer* MF() const;

  void OnStart() override;

 private:
  std::vector<engine::MeshRenderer*> Casters() const;

  mutable engine::Ref<engine::MeshRenderer> renderer_;
  std::shared_ptr<engine::Mesh> bakedMesh_;
};

namespace ShadowMeshMakerUtils {

/// Corners and triangles without order: three places in the list of corners for each.
struct Triangles {
  std::vector<glm::vec3> verts;
  std::vector<std::uint32_t> tris;
};

/// The whole shadow of some meshes, in the space of the maker.
std::shared_ptr<engine::Mesh> Bake(const ShadowMeshMaker& maker, int resolution, glm::vec3 direction,
                                   const engine::Plane& plane, const std::vector<engine::MeshRenderer*>& mfs);
/// Adds what one of them throws on the plane.
void Bake(glm::vec3 direction, const engine::Plane& plane, const engine::MeshRenderer& mf, Triangles& flat);
/// Where the line through the point meets the plane; the point itself when it never does.
glm::vec3 Project(glm::vec3 worldVert, glm::vec3 direction, const engine::Plane& plane);
/// The outline of triangles that lie on the plane, filled with others.
Triangles FindHull(const Triangles& flat, int resolution, const engine::Plane& plane);
/// False where a triangle is.
Grid<bool> FlatMeshToCarvedGrid(int resolution, const std::vector<glm::vec2>& xyVerts,
                                const engine::Rect& rect, const std::vector<std::uint32_t>& tris);

}  // namespace ShadowMeshMakerUtils
}  // namespace ElbrinExtra::Shadows
