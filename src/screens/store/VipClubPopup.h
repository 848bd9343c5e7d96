#pragma once
#include "ui/framework/popups/Popup.h"

namespace Corvane {
class SubscriptionView;
}

/// The timber club: what members have, and what they take home every day and every week.
class VipClubPopup : public Corvane::Popup {
  DESCRIBED(VipClubPopup, Corvane::Popup)

 public:
  engine::Ref<Corvane::SubscriptionView> membership;
  std::int32_t dailyDiamonds = 20, weeklyDiamonds = 100;
  std::int32_t weeklyChests = 1;  // golden ones

  // Each pays as soon as there is something to take, once.
  void TakeDailyReward();
  void TakeWeeklyReward();

 private:
  void Pay(std::int32_t diamonds, std::int32_t chests);
};
