#pragma once
#include "engine/canvas/Layout.h"

namespace ElbrinExtra {

/// Keeps its rectangle from growing beyond a size, whatever its content wants.
class ContentSizeLimiter : public engine::Component,
                           public engine::ILayoutElement,
                           public engine::ILayoutController {
  DESCRIBED(ContentSizeLimiter, engine::Component, engine::ILayoutElement, engine::ILayoutController)

 public:
  float maxWidth = -1, maxHeight = -1;  // -1: as large as it likes

  /// Nothing, unless the other components of its object want too much.
  engine::LayoutSize WantedSize(int axis) override;
  int LayoutPriority() const override { return 100; }
  void LayOut(int axis) override;
  bool IsSelfController() const override { return true; }
  void OnEnable() override { engine::Layout::Mark(*this); }
  void OnDisable() override { engine::Layout::Mark(*this); }

 private:
  float Limit(int axis) const { return axis == 0 ? maxWidth : maxHeight; }
};

}  // namespace ElbrinExtra
