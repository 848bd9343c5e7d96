#pragma once
#include "engine/canvas/LayoutGroup.h"

/// Rows below each other. On a screen that is wider than high, the second half of them stands beside the
/// first.
class FoldedRows : public engine::LayoutGroup {
  DESCRIBED(FoldedRows, engine::LayoutGroup)

 public:
  float spacing = 16, wideSpacing = 16;  // between rows, and there
  float gap = 24;                        // between the halves

  engine::LayoutSize WantedSize(int axis) override;
  void LayOut(int axis) override;
};
