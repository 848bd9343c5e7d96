#include "utility/lights/VolumeLightRenderer.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Lights.h"
#include "engine/render/VolumeTexture.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(VolumeLightRenderer) {
  type.Field<&VolumeLightRenderer::lights>("lights");
  type.Field<&VolumeLightRenderer::lamp>("lamp");
  type.Field<&VolumeLightRenderer::strength>("strength");
}

engine::Bounds VolumeLightRenderer::WorldBounds() const {
  if (!lights) return {Owner().Position(), glm::vec3(0)};
  const bool isKnown = lights->targetData && lights->targetData->lightsMap;
  return isKnown ? engine::Bounds{glm::vec3(0.5f), glm::vec3(1)}.At(lights->TargetToWorld())
                 : lights->PreCalculate().box;
}

void VolumeLightRenderer::AddTo(engine::DrawList& list) {
  ObjectExtensions::AutoGetParentAndCache(this, lamp);
  if (!lights || !lights->targetData || !lamp || !lamp->IsActiveAndEnabled() || lamp->strength <= 0) return;
  lights->BakeTarget();
  map = lights->targetData->lightsMap;
  mapToWorld = lights->TargetToWorld();
  const engine::Color c = lamp->color;
  color = {c.r * c.r, c.g * c.g, c.b * c.b, strength};  // as bright as it shines
  source = lamp->Owner().Position();
  VolumeRenderer::AddTo(list);
}

}  // namespace ElbrinExtra
