#pragma once
#include "screens/rewards/AShopItemView.h"

/// Sells biz points.
class DiamondForBizPointView : public AShopItemView {
  DESCRIBED(DiamondForBizPointView, AShopItemView)

 public:
  SecuredDouble Bonus() const override { return Data() ? Data()->bonus : SecuredDouble(0); }

 protected:
  void OnSpent() override;
};
