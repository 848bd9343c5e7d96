#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"

namespace engine {

class Canvas;

/// Turns the drawing of a canvas into calls of the device.
class CanvasPainter final : public Painter {
 public:
  explicit CanvasPainter(Canvas& canvas) : canvas_(canvas) {}
  void Paint(Device& device, const glm::mat4& toClip, glm::ivec2 size) override;

 private:
  Canvas& canvas_;
};

/// Brings a canvas that stands in the world into the pictures of the cameras. The canvas makes it.
class CanvasRenderer final : public Renderer {
  DESCRIBED(CanvasRenderer, engine::Renderer)
 public:
  Bounds WorldBounds() const override;

 protected:
  bool JoinsPictures() const override { return true; }
  void AddTo(DrawList& list) override;
};

}  // namespace engine
