/*
 * Turns off shadows for the renderers at and below an object when it wakes; a renderer that joins
 * later is untouched until DoDisable runs again.
 */
#include "utility/meshes/DisableShadowCasting.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::Shadows {

DESCRIBE(DisableShadowCasting) {
  type.Field<&DisableShadowCasting::disableShadowReceiving>("disableShadowReceiving");
}
DESCRIBE(ShadowMeshDrawAgent) {}

void DisableShadowCasting::DoDisable() {
  for (auto* renderer : Owner().GetAllInChildren<engine::Renderer>(true)) {
    renderer->SetCastsShadows(false);
    // Without the flag, receiving stays as each renderer had it.
    if (disableShadowReceiving) renderer->SetReceivesShadows(false);
  }
}

}  // namespace ElbrinExtra::Shadows
