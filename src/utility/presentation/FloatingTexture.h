#pragma once
#include <glm/vec2.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshRenderer;
}

/// Has a texture run over the shape on its object or below it.
class FloatingTexture : public engine::Component {
  DESCRIBED(FloatingTexture, engine::Component)

 public:
  glm::vec2 direction{0};  // in textures per second
  bool floating = false;
  float speed = 1;

  bool Floating() const { return floating; }
  void SetFloating(bool floats) { floating = floats; }
  float Speed() const { return speed; }
  void SetSpeed(float factor) { speed = factor; }

  void OnFrame() override;

 private:
  engine::Ref<engine::MeshRenderer> renderer_;
  glm::vec2 offset_{0};
};
