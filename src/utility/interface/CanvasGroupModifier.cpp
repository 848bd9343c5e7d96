#include "utility/interface/CanvasGroupModifier.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

using namespace CanvasGroupFeatureExt;

DESCRIBE(CanvasGroupModifier) {
  type.Field<&CanvasGroupModifier::features>("features");
  type.Field<&CanvasGroupModifier::boolFeatureThreshold>("boolFeatureThreshold");
  type.Field<&CanvasGroupModifier::alwaysBlockRaycastOverZero>("alwaysBlockRaycastOverZero");
  type.Field<&CanvasGroupModifier::autoAddCanvasGroup>("autoAddCanvasGroup");
  type.Property<&CanvasGroupModifier::IsOn, &CanvasGroupModifier::SetIsOn>("IsOn");
  type.Property<&CanvasGroupModifier::Value, &CanvasGroupModifier::SetValue>("Value");
  type.Method<&CanvasGroupModifier::Toggle>("Toggle");
  type.Method<&CanvasGroupModifier::SetOn>("SetOn");
  type.Method<&CanvasGroupModifier::SetOff>("SetOff");
}

engine::CanvasGroup* CanvasGroupModifier::CanvasGroup() const {
  if (!group_) group_ = Owner().Get<engine::CanvasGroup>();
  if (!group_ && autoAddCanvasGroup) group_ = Owner().Add<engine::CanvasGroup>();
  return group_.Get();
}

bool CanvasGroupModifier::IsOn() const {
  const engine::CanvasGroup* group = CanvasGroup();
  const auto chosen = Separate(features);
  return group && std::all_of(chosen.begin(), chosen.end(),
                              [group](CanvasGroupFeature one) { return GetValue(one, group) >= 1; });
}

float CanvasGroupModifier::Value() const {
  const auto chosen = Separate(features);
  if (!CanvasGroup() || chosen.empty()) return -1;
  float sum = 0;
  for (const CanvasGroupFeature one : chosen) sum += GetValue(one, CanvasGroup());
  return sum / static_cast<float>(chosen.size());
}

void CanvasGroupModifier::SetValue(float f) {
  engine::CanvasGroup* group = CanvasGroup();
  SetValues(features, group, f, boolFeatureThreshold);
  if (group && alwaysBlockRaycastOverZero && Contains(features, CanvasGroupFeature::BlockRaycasts)) {
    group->SetBlocksHits(f > 0);
  }
}

}  // namespace ElbrinExtra
