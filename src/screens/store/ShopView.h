#pragma once
#include "screens/store/ShopViewData.h"

/// A shelf of the shop. What stands on it are its subviews.
class ShopView : public Corvane::LifeCycleView<ShopViewData> {
  DESCRIBED(ShopView, Corvane::LifeCycleView<ShopViewData>)

 public:
  /// There is a workshop for what is in them.
  bool HasWorkshopChest() const;
  /// There are customers, for whom biz points are.
  bool HasCustomers() const;
};

/// Biz points on a shelf, in the worlds of events.
class LTEShopViewList : public Corvane::SubViewList {
  DESCRIBED(LTEShopViewList, Corvane::SubViewList)

 public:
  void OnStart() override;
};
