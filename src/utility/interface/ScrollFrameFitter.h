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
  float wideAround = 0;     // on a screen that is wider than high, if that is something else
  float maxHeight = 10000;  // where the parent is higher
  float margin = 0;         // above and below the rectangle
  bool keepsTop = false;    // where it is with the longest list, so that the first rows always lie there

  void LayOut(int axis) override;
  bool IsSelfController() const override { return true; }
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnRoomChanged() { engine::Layout::Mark(*this); }

  engine::Ref<engine::RectTransform> parent_;
};

}  // namespace ElbrinExtra
