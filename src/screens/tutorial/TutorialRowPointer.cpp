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

/// In the frame after it was enabled, when the rows have their places.
void TutorialRowPointer::OnFrame() {
  if (follower->target || !follower->Owner().IsActive()) return;
  const engine::SceneObject* row = FindRow();
  if (!row) return;
  follower->SetTarget(RectTransform::Of(*row->Find(button)));
  if (auto* scroll = list->Owner().GetInParents<engine::ScrollRect>()) {
    scroll->SetNormalizedPosition(ElbrinExtra::UIUtils::CalculateScrollNormalized(
        *scroll, *RectTransform::Of(*row), ElbrinExtra::RectPivot::TopMid, ElbrinExtra::RectPivot::TopMid));
  }
}

/// Whoever opens the list again finds it at its beginning.
void TutorialRowPointer::OnDisable() {
  auto* scroll = follower->target ? list->Owner().GetInParents<engine::ScrollRect>(true) : nullptr;
  if (scroll) scroll->SetNormalizedPosition({0, 1});
  follower->SetTarget(nullptr);
}
