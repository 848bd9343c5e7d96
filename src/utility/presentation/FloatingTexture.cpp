#include "utility/presentation/FloatingTexture.h"

#include <glm/common.hpp>

#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

DESCRIBE(FloatingTexture) {
  type.Field<&FloatingTexture::direction>("direction");
  type.Field<&FloatingTexture::floating>("floating");
  type.Field<&FloatingTexture::speed>("speed");
  type.Property<&FloatingTexture::Floating, &FloatingTexture::SetFloating>("Floating");
  type.Property<&FloatingTexture::Speed, &FloatingTexture::SetSpeed>("Speed");
}

void FloatingTexture::OnFrame() {
  if (!floating) return;
  if (!renderer_) renderer_ = Owner().GetInChildren<engine::MeshRenderer>();
  offset_ += direction * speed * engine::Time().delta;
  offset_ -= glm::trunc(offset_);
  if (renderer_) renderer_->OwnMaterial().SetTextureOffset(offset_);
}
