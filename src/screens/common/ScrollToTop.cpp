#include "screens/common/ScrollToTop.h"

#include "engine/canvas/ScrollRect.h"
#include "utility/interface/ScrollPosition.h"

using ElbrinExtra::RectPivot;
using ElbrinExtra::UIUtils::CalculateScrollNormalized;

engine::Tween ScrollToTop(engine::ScrollRect& scroll, const engine::RectTransform& item, float seconds,
                          std::function<void()> onComplete, glm::vec2 offset) {
  const glm::vec2 place =
      CalculateScrollNormalized(scroll, item, RectPivot::TopMid, RectPivot::TopMid, true, offset);
  return engine::TweenTo<glm::vec2>([&scroll] { return scroll.NormalizedPosition(); },
                                    [&scroll](const glm::vec2& to) { scroll.SetNormalizedPosition(to); },
                                    place, seconds)
      .Link(scroll.Owner())
      .OnComplete(std::move(onComplete));
}
