#include "screens/tutorial/TutorialRowPointer.h"

#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CommonUpgraderView.h"
#include "utility/interface/ScrollPosition.h"

using engine::RectTransform;

DESCRIBE(TutorialRowPointer) {
  type.Field<&TutorialRowPointer::list>("list");
  type.Field<&TutorialRowPointer::sells>("sells");
  type.Field<&TutorialRowPointer::button>("button");
  type.Field<&TutorialRowPointer::follower>("follower");
}

const engine::SceneObject* TutorialRowPointer::FindRow() const {
  for (const auto& view : list->DynamicViews()) {
    const auto* row = dynamic_cast<const Corvane::CommonUpgraderView*>(view.Get());
    if (row && row->Data() == sells.Get()) return &row->Owner();
  }
  return nullptr;
}

/// From the frame after it was enabled on, when the rows have their places.
void TutorialRowPointer::OnFrame() {
  if (follower->target || !follower->Owner().IsActive()) return;
  const engine::SceneObject* row = FindRow();
  if (!row) return;
  follower->SetTarget(RectTransform::Of(*row->Find(button)));
  auto* scroll = list->Owner().GetInParents<engine::ScrollRect>();
  if (!scroll) return;
  scroll->SetNormalizedPosition(ElbrinExtra::UIUtils::CalculateScrollNormalized(
      *scroll, *RectTransform::Of(*row), ElbrinExtra::RectPivot::TopMid, ElbrinExtra::RectPivot::TopMid));
}
