#include "utility/interface/CanvasGroupFeature.h"

#include "engine/canvas/CanvasGroup.h"

namespace ElbrinExtra::CanvasGroupFeatureExt {

float GetValue(CanvasGroupFeature feature, const engine::CanvasGroup* group) {
  if (!group) return -1;
  switch (feature) {
    case CanvasGroupFeature::Alpha:
      return group->Alpha();
    case CanvasGroupFeature::Interactable:
      return group->Interactable() ? 1 : 0;
    case CanvasGroupFeature::BlockRaycasts:
      return group->BlocksHits() ? 1 : 0;
    case CanvasGroupFeature::IgnoreParentGroups:
      return group->IgnoresParents() ? 1 : 0;
  }
  return -1;
}

void SetValue(CanvasGroupFeature feature, engine::CanvasGroup* group, float f) {
  if (!group) return;
  switch (feature) {
    case CanvasGroupFeature::Alpha:
      return group->SetAlpha(f);
    case CanvasGroupFeature::Interactable:
      return group->SetInteractable(f >= 1);
    case CanvasGroupFeature::BlockRaycasts:
      return group->SetBlocksHits(f >= 1);
    case CanvasGroupFeature::IgnoreParentGroups:
      return group->SetIgnoresParents(f >= 1);
  }
}

void SetValues(CanvasGroupFeature features, engine::CanvasGroup* group, float f, float threshold) {
  for (const CanvasGroupFeature feature : Separate(features)) {
    SetValue(feature, group, feature == CanvasGroupFeature::Alpha ? f : f >= threshold ? 1.0f : 0.0f);
  }
}

std::vector<CanvasGroupFeature> Separate(CanvasGroupFeature features) {
  std::vector<CanvasGroupFeature> separate;
  for (const CanvasGroupFeature feature : Features) {
    if (Contains(features, feature)) separate.push_back(feature);
  }
  return separate;
}

}  // namespace ElbrinExtra::CanvasGroupFeatureExt
