/*
 * Lets a scroll view that stands still and is not being dragged move a step per frame towards a
 * page, on each chosen axis. The pages divide the normalized way evenly, from 0 for the first to 1
 * for the last. The position kept at the end of one frame tells the next whether something else
 * has moved the view.
 */
#include "utility/interface/ScrollSnapper.h"

#include "engine/base/Numbers.h"
#include "engine/canvas/ScrollRect.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ScrollSnapper) {
  type.Field<&ScrollSnapper::snapping>("snapping");
  type.Field<&ScrollSnapper::axis>("axis");
  type.Field<&ScrollSnapper::xSnapType>("xSnapType");
  type.Field<&ScrollSnapper::ySnapType>("ySnapType");
  type.Field<&ScrollSnapper::snapSpeeds>("snapSpeeds");
  type.Field<&ScrollSnapper::autoPageCount>("autoPageCount");
  type.Field<&ScrollSnapper::manualPageCounts>("manualPageCounts");
}

void ScrollSnapper::OnFrame() {
  ScrollRect* scroll = ObjectExtensions::AutoGetAndCache(this, scroll_, true);
  if (!scroll) return;
  // A view that still has speed goes on by itself first.
  const bool rests = scroll->velocity == glm::vec2(0) && scroll->NormalizedPosition() == lastScrollPos_;
  if (snapping && !dragging_ && rests) {
    if (Axis2DUtils::Contains(axis, Axis2D::X)) Snap(*scroll, 0);
    if (Axis2DUtils::Contains(axis, Axis2D::Y)) Snap(*scroll, 1);
  }
  // Read again after the snaps, so that their own step does not count as movement in the next
  // frame.
  lastScrollPos_ = scroll->NormalizedPosition();
}

void ScrollSnapper::Snap(ScrollRect& scroll, int along) {
  if (autoPageCount && !scroll.content) return;
  const int pages =
      autoPageCount ? static_cast<int>(scroll.content->Owner().Children().size()) : manualPageCounts[along];
  // A single page has no gaps, and the division below needs at least one.
  if (pages < 2) return;
  glm::vec2 position = scroll.NormalizedPosition();
  const float from = position[along], gaps = static_cast<float>(pages - 1);
  const SnapType type = along == 0 ? xSnapType : ySnapType;
  constexpr float kRounding = 0.001f;  // of a page, so that one that is reached stays the wanted one
  // With 5 pages there are 4 gaps, so a position of 0.3 lies at 1.2: Before and Nearest give page
  // 1, After gives page 2.
  const float page = type == SnapType::Before  ? std::floor(from * gaps + kRounding)
                     : type == SnapType::After ? std::ceil(from * gaps - kRounding)
                                               : RoundToEven(from * gaps);
  const float step = snapSpeeds[along] * Time().delta;
  position[along] = from + Clamp(page / gaps - from, -step, step);
  scroll.SetNormalizedPosition(position);
}

}  // namespace ElbrinExtra
