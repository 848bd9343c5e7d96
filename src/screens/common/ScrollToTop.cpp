#include "screens/common/ScrollToTop.h"

#include "engine/canvas/ScrollRect.h"
#include "utility/interface/ScrollPosition.h"

engine::Tween ScrollToTop(engine::ScrollRect& scroll, const engine::RectTransform& item, float seconds,
                          std::function<void()> onComplete, glm::vec2 offset) {
  using ElbrinExtra::RectPivot;
  const glm::vec2 place = ElbrinExtra::UIUtils::CalculateScrollNormalized(scroll, item, RectPivot::TopMid,
                                                                          RectPivot::TopMid, true, offset);
  return engine::TweenTo<glm::vec2>([&scroll] { return scroll.NormalizedPosition(); },
                                    [&scroll](const glm::vec2& to) { scroll.SetNormalizedPosition(to); },
                                    place, seconds)
      .OnComplete(std::move(onComplete))
      .Link(scroll.Owner());
}
