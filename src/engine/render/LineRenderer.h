#pragma once
#include "engine/reflect/Type.h"
#include "engine/render/Renderer.h"

namespace engine {

/// A ribbon along some points that turns its flat side to the camera.
class LineRenderer final : public Renderer {
  DESCRIBED(LineRenderer, engine::Renderer)
 public:
  std::vector<glm::vec3> points;
  bool inWorld = true;  // else the points are those of its object's space
  bool closed = false;
  float width = 0.1f;
  // From the first point to the last, in equal steps; nothing is 1, or white.
  std::vector<float> widthAlong;  // factors
  std::vector<Color> colorAlong;

  Bounds WorldBounds() const override;

 protected:
  bool JoinsPictures() const override { return true; }
  void AddTo(DrawList& list) override;
  const Material& PlainMaterial() const override;

 private:
  std::vector<glm::vec3> WorldPoints() const;
};

}  // namespace engine
