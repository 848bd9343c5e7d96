#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "motion/paths/LinearPath.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace ElbrinExtra::Shadows {

/// Fills an outline with a flat mesh that faces up, and shows it with the renderer on its object or below.
class SimpleMeshDrawer : public engine::Component {
  DESCRIBED(SimpleMeshDrawer, engine::Component)

 public:
  Pathing::LinearPath path;                // seen from above: its heights do not count
  std::vector<Pathing::LinearPath> holes;  // inside it, and apart from each other
  bool reverseTriangles = false;           // the mesh faces down
  bool bakeOnStart = true;

  /// Draws `path` as it is now, and shows it.
  virtual void Bake();
  /// Nothing is shown until the next Bake.
  virtual void ClearBaked() { bakedMesh_ = nullptr; }
  /// A new mesh. Fewer than three points give an empty one.
  virtual std::shared_ptr<engine::Mesh> DoBake() const;
  engine::MeshRenderer* MF() const;
  /// The points as seen from above.
  static std::vector<glm::vec2> ToContour(const std::vector<glm::vec3>& localPoints);

  void OnStart() override;

 protected:
  void Show(std::shared_ptr<engine::Mesh> mesh);
  const engine::Mesh* BakedMesh() const { return bakedMesh_.get(); }
  void OnEnd() override { ClearBaked(); }

 private:
  mutable engine::Ref<engine::MeshRenderer> renderer_;
  std::shared_ptr<engine::Mesh> bakedMesh_;
};

}  // namespace ElbrinExtra::Shadows
