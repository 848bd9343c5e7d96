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

  /// Draws `path` as it is now. Fewer than three points give an empty mesh.
  void Bake();
  /// Nothing is shown until the next Bake.
  void ClearBaked() { bakedMesh_ = nullptr; }
  engine::MeshRenderer* MF() const;

  void OnStart() override;

 protected:
  virtual std::shared_ptr<engine::Mesh> DoBake() const;

 private:
  mutable engine::Ref<engine::MeshRenderer> renderer_;
  std::shared_ptr<engine::Mesh> bakedMesh_;
};

}  // namespace ElbrinExtra::Shadows
