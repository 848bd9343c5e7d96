#include "utility/presentation/ObjectTools.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

DESCRIBE(ObjectTools) {
  type.Field<&ObjectTools::castShadow>("castShadow");
  type.Field<&ObjectTools::receiveShadow>("receiveShadow");
  type.Method<&ObjectTools::Apply>("Apply");
}

void ObjectTools::Apply() {
  for (engine::Renderer* renderer : Owner().GetAllInChildren<engine::Renderer>(true)) {
    renderer->SetReceivesShadows(receiveShadow);
    renderer->SetCastsShadows(castShadow);
  }
}

}  // namespace ElbrinExtra
