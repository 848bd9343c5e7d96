#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"

namespace engine {

class VolumeTexture;

/// Light that hangs in the air: thin layers across the view, each with what the map holds there. They add to
/// what is behind them, and whatever stands before them hides them.
class VolumeRenderer : public Renderer {
  DESCRIBED(VolumeRenderer, engine::Renderer)
 public:
  Ref<VolumeTexture> map;
  glm::mat4 mapToWorld{1};  // places the box from (0, 0, 0) to (1, 1, 1)
  Color color;              // its opacity is how much a metre of the brightest air adds
  glm::vec3 source{0};      // in the world; it fades with the distance from there ...
  float range = 0;          // ... up to this one; 0 for not at all

  VolumeRenderer();
  ~VolumeRenderer() override;
  Bounds WorldBounds() const override;

 protected:
  bool JoinsPictures() const override { return true; }
  void AddTo(DrawList& list) override;

 private:
  class Layers;
  std::unique_ptr<Layers> layers_;
};

}  // namespace engine
