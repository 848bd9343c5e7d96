#pragma once
#include "screens/rewards/AShopItemView.h"

/// Sells what the yard would earn in some hours.
class TimeTravelView : public AShopItemView {
  DESCRIBED(TimeTravelView, AShopItemView)

 public:
  /// As much as it was worth when the view was set up.
  SecuredDouble Bonus() const override { return bonus_; }
  std::string Length() const;  // "4 h"

 protected:
  void Listen(bool listen) override;
  void OnSpent() override;

 private:
  SecuredDouble bonus_;
};
