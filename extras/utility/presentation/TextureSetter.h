#pragma once
#include "engine/reflect/Type.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Component.h"

namespace Tavomir {

/// Gives all meshes from its object downwards a texture, and nobody else who has their materials.
class TextureSetter : public engine::Component {
  DESCRIBED(TextureSetter, engine::Component)

 public:
  engine::Ref<engine::Texture> texture;
  engine::Ref<engine::Material> material;  // not used: each mesh keeps its own

  void OnStart() override;
};

}  // namespace Tavomir
