#include "screens/general/RollingRing.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

DESCRIBE(RollingRing) {
  type.Field<&RollingRing::count>("count");
  type.Field<&RollingRing::speed>("speed");
}

void RollingRing::OnWake() {
  const std::vector<engine::SceneObject*> authored(Owner().Children().begin(), Owner().Children().end());
  if (authored.empty()) return;
  for (std::int32_t i = 0; i < count; ++i) {
    const std::size_t round = static_cast<std::size_t>(i) / authored.size();
    engine::SceneObject* one = authored[static_cast<std::size_t>(i) % authored.size()];
    if (round > 0) one = engine::Instantiate(*one, &Owner());
    one->SetLocalEuler({0, 0, 360.0f * static_cast<float>(i) / static_cast<float>(count)});
  }
}

void RollingRing::OnFrame() {
  const float turned = Owner().LocalEuler().z - speed * engine::Time().realDelta;
  Owner().SetLocalEuler({0, 0, turned});
}
