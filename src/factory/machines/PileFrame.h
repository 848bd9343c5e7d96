#pragma once
#include "app/view/SheetFrame.h"

/// Around the pile of its parent. Nothing is seen of it while that is empty.
class PileFrame : public SheetFrame {
  DESCRIBED(PileFrame, SheetFrame)

 protected:
  bool HasContent() const override;
};
