#pragma once
#include <glm/vec2.hpp>

#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"
#include "utility/core/Axis.h"

namespace engine {
class ScrollRect;
}

namespace ElbrinExtra {

/// Pulls the scroll view of its object, once that rests, to the start of a page.
class ScrollSnapper : public engine::Component,
                      public engine::IBeginDragHandler,
                      public engine::IEndDragHandler {
  DESCRIBED(ScrollSnapper, engine::Component)

 public:
  enum class SnapType : std::int32_t { Before = 0, After = 1, Nearest = 2 };
  friend DESCRIBED_ENUM(SnapType, Before, After, Nearest)

      bool snapping = false;
  Axis2D axis = Axis2D::Y;
  SnapType xSnapType = SnapType::Nearest, ySnapType = SnapType::Nearest;
  glm::vec2 snapSpeeds{5};    // parts of the whole way in a second
  bool autoPageCount = true;  // each child of the content is a page
  glm::ivec2 manualPageCounts{1};

  void OnFrame() override;
  void OnBeginDrag(const engine::PointerEvent&) override { dragging_ = true; }
  void OnEndDrag(const engine::PointerEvent&) override { dragging_ = false; }

 private:
  void Snap(engine::ScrollRect& scroll, int along);

  engine::Ref<engine::ScrollRect> scroll_;
  bool dragging_ = false;
  glm::vec2 lastScrollPos_{0};
};

}  // namespace ElbrinExtra
