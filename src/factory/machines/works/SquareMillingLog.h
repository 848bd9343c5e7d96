#pragma once
#include <array>
#include <vector>

#include "engine/content/IChecked.h"
#include "factory/logistics/APackage.h"

namespace engine {
class Material;
}

/// A log that loses its four sides one by one, and turns after each. Its sides are either pieces that were
/// made for that, or cut off its mesh.
class SquareMillingLog : public AProgressPackage, public engine::IChecked {
  DESCRIBED(SquareMillingLog, AProgressPackage)

 public:
  engine::Ref<engine::SceneObject> body;                // what turns, with all of these
  bool useBarks = false;                                // made pieces
  std::vector<engine::Ref<engine::SceneObject>> barks;  // four; the first one lies on top
  engine::Ref<engine::SceneObject> log;                 // the whole one, with its mesh; never seen itself
  engine::Ref<engine::SceneObject> core;                // the cant that a cut log becomes in the end
  engine::Ref<engine::Material> material;               // of the cut faces
  float SquareLogSize = 0.4f;                           // half of a side, in diameters of a log
  float SpeedScale = 1;                                 // of turns and falls

  /// A whole mesh again, to be cut anew.
  void Init();
  /// The four pieces are there again.
  void RespawnBarks();
  // How it looks at a progress, with made pieces or as a mesh. Without `rotate` the pieces are all there
  // again.
  void UpdateVisual_v1(bool rotate, float progress);
  void UpdateVisual_v2(float progress);
  /// Where its mesh is cut.
  glm::vec3 anchorPoint() const;

  void Check(const engine::ContentCheck& check) const override;

 protected:
  void ResetVisual() override;
  void UpdateVisual() override;

 private:
  void Turn(std::int32_t sidesGone);
  void Fall(engine::SceneObject& piece, float power) const;

  std::array<engine::Ref<engine::SceneObject>, 4> barksInUse_;
  engine::Ref<engine::SceneObject> logToCut_;
  bool isNew_ = false;  // nothing moves while it is made
};
