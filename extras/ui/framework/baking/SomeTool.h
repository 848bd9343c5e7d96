#pragma once
#include <vector>

#include "engine/render/MeshRenderer.h"

namespace Corvane {

/// Gives one material to all that some objects show. Each renderer keeps its own part of the texture. Shadows
/// keep their material.
class SomeTool : public engine::Component {
  DESCRIBED(SomeTool, engine::Component)

 public:
  engine::Ref<engine::Material> material;
  std::vector<engine::Ref<engine::SceneObject>> targets;

  void DoAll();
  void Do(engine::SceneObject* sceneObject);

 private:
  void Change(engine::MeshRenderer& renderer);
};

}  // namespace Corvane
