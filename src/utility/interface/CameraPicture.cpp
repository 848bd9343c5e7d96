#include "utility/interface/CameraPicture.h"

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(CameraPicture) {
  type.Field<&CameraPicture::camera>("camera");
  type.Field<&CameraPicture::width>("width");
  type.Field<&CameraPicture::height>("height");
}

void CameraPicture::OnWake() {
  texture_ = engine::Make<engine::Texture>(width, height);
  sprite_ = engine::Make<engine::Sprite>();
  sprite_->texture = texture_;
  camera->target = texture_;
  Owner().Get<engine::Image>()->SetSprite(sprite_);
}
