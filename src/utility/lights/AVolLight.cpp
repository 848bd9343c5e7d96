#include "utility/lights/AVolLight.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

DESCRIBE(AVolLight) { type.Field<&AVolLight::softness>("softness"); }

engine::Bounds AVolLight::GetWorldBounds() const { return GetLocalBounds().At(Owner().LocalToWorld()); }

float AVolLight::Rim(float distanceSqr) const {
  return softness > 0 ? engine::Clamp01(distanceSqr / softness / softness) : 1;
}

}  // namespace ElbrinExtra
