#include "screens/widgets/ForceScroller.h"

#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/interface/ScrollPosition.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(ForceScroller) {
  type.Field<&ForceScroller::manualScrollRect>("manualScrollRect");
  type.Field<&ForceScroller::manualCellTarget>("manualCellTarget");
  type.Field<&ForceScroller::scrollPivot>("scrollPivot");
  type.Field<&ForceScroller::cellPivot>("cellPivot");
  type.Field<&ForceScroller::constantUpdate>("constantUpdate");
  type.Method<&ForceScroller::ForceScroll>("ForceScroll");
}

void ForceScroller::OnEnable() {
  Extensions::WaitForNextFrame(*this, [this] { ForceScroll(); });
}

void ForceScroller::OnFrame() {
  if (constantUpdate) ForceScroll();
}

void ForceScroller::ForceScroll() {
  engine::Ref<engine::ScrollRect> scroll = manualScrollRect;
  if (!scroll) scroll = Owner().GetInParents<engine::ScrollRect>();
  const auto* item = manualCellTarget ? manualCellTarget.Get() : engine::RectTransform::Of(Owner());
  if (!scroll || !item) return;
  engine::Tweens::Stop(this);
  const glm::vec2 place =
      ElbrinExtra::UIUtils::CalculateScrollNormalized(*scroll, *item, scrollPivot, cellPivot);
  engine::TweenTo<glm::vec2>([scroll] { return scroll->NormalizedPosition(); },
                             [scroll](const glm::vec2& to) { scroll->SetNormalizedPosition(to); }, place,
                             0.25f)
      .SetId(this)
      .Link(scroll->Owner());
}
