#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

namespace ElbrinExtra {

/// Has a texture run over a surface.
class TextureRunner : public engine::Component {
  DESCRIBED(TextureRunner, engine::Component)
 public:
  glm::vec2 speed{1, 0};                       // in textures a second
  std::int32_t matIndex = -1;                  // the slot of its material; below 0 the whole renderer
  engine::Ref<engine::Renderer> manualTarget;  // else the first on its object or below it
  std::string textureName = "_MainTex";

  engine::Renderer* Target();
  /// The value that says how large the texture is shown, and where it begins.
  std::string VecName() const { return textureName + "_ST"; }

  void OnWake() override;
  void OnFrame() override;

 private:
  engine::Ref<engine::Renderer> renderer_;
  glm::vec4 curr_{1, 1, 0, 0};
};

}  // namespace ElbrinExtra
