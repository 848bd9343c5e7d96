#pragma once
#include "engine/canvas/Layout.h"

namespace ElbrinExtra {

/// Makes its rectangle so high that a list inside it is seen as a whole, as far as its parent has room:
/// a longer one scrolls.
class ScrollFrameFitter : public engine::Component, public engine::ILayoutController {
  DESCRIBED(ScrollFrameFitter, engine::Component, engine::ILayoutController)

 public:
  engine::Ref<engine::RectTransform> list;
  float around = 0;         // above and below the list, inside the rectangle
  float maxHeight = 10000;  // where the parent is higher
  float margin = 0;         // above and below the rectangle
  bool keepsTop = false;    // once it shows, so that nothing moves under a finger when rows leave

  void LayOut(int axis) override;
  bool IsSelfController() const override { return true; }
  void OnEnable() override;

 private:
  double shownFrom_ = 0;
  float moved_ = 0;  // to keep its top
};

}  // namespace ElbrinExtra
