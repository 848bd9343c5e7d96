#pragma once
#include <memory>

#include "engine/reflect/Type.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

/// Shows what a camera sees in the image on its object, while both are enabled.
class CameraPicture : public engine::Component {
  DESCRIBED(CameraPicture, engine::Component)

 public:
  engine::Ref<engine::Camera> camera;
  std::int32_t width = 512, height = 512;  // in pixels

  void OnWake() override;

 private:
  std::shared_ptr<engine::Texture> texture_;
  std::shared_ptr<engine::Sprite> sprite_;
};
