#include "utility/interface/ScrollPosition.h"

#include "engine/base/Numbers.h"
#include "engine/canvas/ScrollRect.h"

using namespace engine;

namespace ElbrinExtra::UIUtils {

glm::vec2 CalculateScrollNormalized(const ScrollRect& scroll, const RectTransform& item,
                                    RectPivot scrollPivot, RectPivot viewPivot, bool clamped,
                                    glm::vec2 offset) {
  return CalculateScrollNormalized(scroll, item, RectPivotsExt::NormalizedPosition(scrollPivot),
                                   RectPivotsExt::NormalizedPosition(viewPivot), clamped, offset);
}

glm::vec2 CalculateScrollNormalized(const ScrollRect& scroll, const RectTransform& item,
                                    glm::vec2 scrollPivot, glm::vec2 viewPivot, bool clamped,
                                    glm::vec2 offset) {
  glm::vec2 result = scroll.NormalizedPosition();
  const RectTransform* own = RectTransform::Of(scroll.Owner());
  const RectTransform* content = scroll.content.Get();
  if (!own || !content) return result;
  const auto inScroll = [&scroll](const RectTransform& rect, glm::vec2 point) {
    return glm::vec2(scroll.Owner().ToLocal(rect.Owner().ToWorld({point, 0})));
  };
  const Rect itemRect = item.OwnRect();
  const glm::vec2 range = content->Size() - own->Size();
  const glm::vec2 onView = own->Size() * (scrollPivot - 0.5f);
  const glm::vec2 onItem = inScroll(item, itemRect.Position() + itemRect.Size() * viewPivot - offset);
  const glm::vec2 way = onItem - inScroll(*content, content->OwnRect().Center()) - onView;
  for (int axis = 0; axis < 2; ++axis) {
    if (!(axis == 0 ? scroll.horizontal : scroll.vertical) || range[axis] <= 0) continue;
    result[axis] = 0.5f + way[axis] / range[axis];
    if (clamped) result[axis] = Clamp01(result[axis]);
  }
  return result;
}

}  // namespace ElbrinExtra::UIUtils
