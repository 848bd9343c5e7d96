#pragma once
#include "utility/interface/ScrollFrameFitter.h"

/// Makes a popup as high as the page that its tabs show now.
class PageFitter final : public ElbrinExtra::ScrollFrameFitter {
  DESCRIBED(PageFitter, ElbrinExtra::ScrollFrameFitter)

 public:
  void LayOut(int axis) override;
};
