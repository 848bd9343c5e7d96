#include "utility/presentation/TextureSetter.h"

#include "engine/reflect/Describe.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Tavomir {

DESCRIBE(TextureSetter) {
  type.Field<&TextureSetter::texture>("texture");
  type.Field<&TextureSetter::material>("material");
}

void TextureSetter::OnStart() {
  for (auto* renderer : Owner().GetAllInChildren<engine::MeshRenderer>()) {
    renderer->OwnMaterial().SetMainTexture(texture);
  }
}

}  // namespace Tavomir
