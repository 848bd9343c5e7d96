#include "screens/tutorial/TutorialRowPointer.h"

#include <utility>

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

/// Begins in the frame after it was enabled, when the rows have their places. Whoever opens the list again,
/// after the lesson, finds it at its beginning.
void TutorialRowPointer::OnFrame() {
  auto* scroll = list->Owner().GetInParents<engine::ScrollRect>();
  const bool isOpening = std::exchange(isOpening_, false);
  if (isOpening && std::exchange(hasScrolled_, false)) scroll->SetNormalizedPosition({0, 1});
  if (follower->target || !follower->Owner().IsActive()) return;
  const engine::SceneObject* row = FindRow();
  if (!row) return;
  follower->SetTarget(RectTransform::Of(*row->Find(button)));
  if (!scroll) return;
  hasScrolled_ = true;
  scroll->SetNormalizedPosition(ElbrinExtra::UIUtils::CalculateScrollNormalized(
      *scroll, *RectTransform::Of(*row), ElbrinExtra::RectPivot::TopMid, ElbrinExtra::RectPivot::TopMid));
}
