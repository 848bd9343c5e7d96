#include "workshop/ConstructingPiece.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/presentation/InspectorAttributes.h"
#include "workshop/ConstructionPart.h"

DESCRIBE(ConstructingPiece) {
  type.Field<&ConstructingPiece::ifUntouched>("ifUntouched");
  type.Field<&ConstructingPiece::ifPaid>("ifPaid");
  type.Field<&ConstructingPiece::ifQueued>("ifQueued");
  type.Field<&ConstructingPiece::ifStarted>("ifStarted");
  type.Field<&ConstructingPiece::ifProgressed>("ifProgressed");
  type.Field<&ConstructingPiece::ifCompleted>("ifCompleted");
  type.Field<&ConstructingPiece::showAtProgress>("showAtProgress")
      .With<ElbrinExtra::MinMaxAttribute>(0.0f, 1.0f);
  type.Field<&ConstructingPiece::invertActive>("invertActive");
}

bool ConstructingPiece::CalculateActiveness(const ConstructionPart& part) const {
  const std::pair<Bool3, bool> conditions[] = {
      {ifUntouched, part.IsUntouched()},    {ifPaid, part.HasPaid},
      {ifQueued, part.HasQueued},           {ifStarted, part.HasStarted},
      {ifProgressed, part.HasProgressed()}, {ifCompleted, part.HasCompleted}};
  const float progress = part.Progress();
  bool isAsked = std::any_of(showAtProgress.begin(), showAtProgress.end(), [progress](glm::vec2 window) {
    return window.x <= progress && progress <= window.y;
  });
  bool isForbidden = false;
  for (const auto& [condition, holds] : conditions) {
    isAsked |= holds && condition.IsTrue();
    isForbidden |= holds && condition.IsFalse();
  }
  return (isAsked && !isForbidden) != invertActive;
}

void ConstructingPiece::SetActiveness(bool active) {
  if (Owner().ActiveSelf() != active) Owner().SetActive(active);
}

void ConstructingPiece::QuickConfig_Clear() {
  ifUntouched = ifPaid = ifQueued = ifStarted = ifProgressed = ifCompleted = Bool3();
  showAtProgress.clear();
  invertActive = false;
}
void ConstructingPiece::QuickConfig_Model() {
  QuickConfig_Clear();
  ifProgressed = true;
}
void ConstructingPiece::QuickConfig_Worker() {
  QuickConfig_Clear();
  ifStarted = true;
  ifProgressed = false;
}
