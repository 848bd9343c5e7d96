#include "utility/presentation/ShadowDistanceChanger.h"

#include <utility>

#include "engine/reflect/Describe.h"
#include "engine/render/RenderWorld.h"

namespace ElbrinExtra {

DESCRIBE(ShadowDistanceChanger) { type.Field<&ShadowDistanceChanger::distance>("distance"); }

void ShadowDistanceChanger::OnEnable() {
  cachedDistance_ = std::exchange(engine::RenderWorld::Current().shadowDistance, distance);
}

void ShadowDistanceChanger::OnDisable() {
  float& now = engine::RenderWorld::Current().shadowDistance;
  if (cachedDistance_ && now == distance) now = *cachedDistance_;
}

}  // namespace ElbrinExtra
