#pragma once
#include "screens/workshop/ConstructionOrderView.h"

/// The tab of somebody who wants a house, below a ConstructionOrdersSection.
class ConstructionOrderButton : public ConstructionOrderView {
  DESCRIBED(ConstructionOrderButton, ConstructionOrderView)

 public:
  bool IsSelected() const { return isSelected_; }
  void Select() { Mark(true); }
  void Deselect() { Mark(false); }
  void OnPressed();
  /// How much of his patience is left, of 1.
  float FlashPendingTimeRatio() const;

 private:
  void Mark(bool isSelected);

  bool isSelected_ = false;
};
