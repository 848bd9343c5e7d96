#include "utility/interface/ScrollFrameFitter.h"

#include <algorithm>
#include <utility>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ScrollFrameFitter) {
  type.Field<&ScrollFrameFitter::list>("list");
  type.Field<&ScrollFrameFitter::around>("around");
  type.Field<&ScrollFrameFitter::maxHeight>("maxHeight");
  type.Field<&ScrollFrameFitter::margin>("margin");
  type.Field<&ScrollFrameFitter::keepsTop>("keepsTop");
}

void ScrollFrameFitter::OnEnable() {
  shownFrom_ = Time().now;
  RectTransform& rect = RectTransform::Need(Owner());
  rect.SetAnchoredPosition(rect.AnchoredPosition() - glm::vec2(0, std::exchange(moved_, 0.0f)));
  Layout::Mark(*this);
}

void ScrollFrameFitter::LayOut(int axis) {
  RectTransform& rect = RectTransform::Need(Owner());
  if (axis != 1 || !list || !rect.Parent()) return;
  const float room = std::min(maxHeight, rect.Parent()->Size().y - margin);
  const float height = std::min(room, Layout::WantedSize(*list, 1).preferred + around);
  constexpr double kOpening = 0.5;  // seconds in which the rows come
  if (keepsTop && Time().now - shownFrom_ > kOpening) {
    const float way = std::max((rect.Size().y - height) * (1 - rect.Pivot().y), -moved_);
    moved_ += way;
    rect.SetAnchoredPosition(rect.AnchoredPosition() + glm::vec2(0, way));
  }
  rect.SetSize(1, height);
}

}  // namespace ElbrinExtra
