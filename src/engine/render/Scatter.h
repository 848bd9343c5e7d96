#pragma once
#include "engine/base/Rect.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Strews copies of some meshes over a piece of ground, as a wood or a meadow. The same seed gives the same
/// places.
class Scatter final : public Renderer {
  DESCRIBED(Scatter, engine::Renderer)
 public:
  std::vector<Ref<Mesh>> meshes;  // one that stands twice comes twice as often
  Rect area{-10, -10, 20, 20};    // in x and z
  std::vector<Rect> free;         // where nothing stands
  std::int32_t count = 100, seed = 1;
  float spacing = 1;  // the least distance between two
  glm::vec2 scale{0.7f, 1.15f};
  float vary = 0.08f;  // how much lighter or darker single ones are

  Bounds WorldBounds() const override;

 protected:
  void Collect(std::vector<Part>& parts) const override;
};

}  // namespace engine
