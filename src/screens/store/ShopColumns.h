#pragma once
#include "engine/canvas/LayoutGroup.h"

/// The shelves of the shop below each other, without those that are empty. On a screen that is wider than
/// high, those that do not ask for all the width (`flexibleSize`) stand in a column of their own, left of the
/// others, and stay in sight while these are scrolled.
class ShopColumns : public engine::LayoutGroup {
  DESCRIBED(ShopColumns, engine::LayoutGroup)

 public:
  float side = 452;    // how wide that column is
  float spacing = 24;  // between columns, and between shelves

  engine::LayoutSize WantedSize(int axis) override;
  void LayOut(int axis) override;
  void OnLate() override { PlaceAside(); }

 private:
  struct Column {
    std::vector<engine::RectTransform*> shelves;
    float from, width;
    float Height(float spacing) const;
  };
  std::vector<Column> Columns() const;
  void PlaceAside();

  std::vector<engine::Ref<engine::RectTransform>> aside_;  // the column on the left
  float asideHeight_ = 0, way_ = 0;                        // and how far it can go down
};
