#include "screens/common/ScrollToTop.h"

#include <algorithm>

#include "engine/canvas/ScrollRect.h"
#include "utility/interface/ScrollPosition.h"

using ElbrinExtra::RectPivot;
using ElbrinExtra::UIUtils::CalculateScrollNormalized;

namespace {

engine::Tween MoveTo(engine::ScrollRect& scroll, glm::vec2 place, float seconds) {
  return engine::TweenTo<glm::vec2>([&scroll] { return scroll.NormalizedPosition(); },
                                    [&scroll](const glm::vec2& to) { scroll.SetNormalizedPosition(to); },
                                    place, seconds)
      .Link(scroll.Owner());
}

}  // namespace

engine::Tween ScrollToTop(engine::ScrollRect& scroll, const engine::RectTransform& item, float seconds,
                          std::function<void()> onComplete, glm::vec2 offset) {
  const glm::vec2 place =
      CalculateScrollNormalized(scroll, item, RectPivot::TopMid, RectPivot::TopMid, true, offset);
  return MoveTo(scroll, place, seconds).OnComplete(std::move(onComplete));
}

engine::Tween ScrollIntoView(engine::ScrollRect& scroll, const engine::RectTransform& item, float seconds) {
  constexpr glm::vec2 kGap(0, 24);
  const float highest =
      CalculateScrollNormalized(scroll, item, RectPivot::BotMid, RectPivot::BotMid, true, kGap).y;
  const float lowest =
      CalculateScrollNormalized(scroll, item, RectPivot::TopMid, RectPivot::TopMid, true, -kGap).y;
  const glm::vec2 now = scroll.NormalizedPosition();
  return MoveTo(scroll, {now.x, std::max(std::min(now.y, highest), lowest)}, seconds);
}
