#include "screens/boosts/BoostPopups.h"

#include "app/world/PowerUp.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "progression/RewardManager.h"
#include "screens/common/PowerUpView.h"
#include "ui/framework/Countdown.h"

using Corvane::Idle::Universe;

DESCRIBE(ABoostPopup) {
  type.Property<&ABoostPopup::Income>("Income");
  type.Property<&ABoostPopup::BoostedIncome>("BoostedIncome");
}
DESCRIBE(X2GoldPopup) { type.Property<&X2GoldPopup::RewardManager>("RewardManager"); }
DESCRIBE(X2SpeedPopup) { type.Method<&X2SpeedPopup::Deny>("Deny"); }
DESCRIBE(FlashSalesPopup) {
  type.Property<&FlashSalesPopup::WaitText>("WaitText");
  type.Method<&FlashSalesPopup::Deny>("Deny");
}

SecuredDouble ABoostPopup::Income() const {
  constexpr double kMinute = 60;
  const auto* world = Universe::CurrentWorld();
  return world ? world->Statistics()->GetVIPInvestorBaseIncome() * kMinute : SecuredDouble(0);
}
SecuredDouble ABoostPopup::BoostedIncome() const {
  constexpr double kDouble = 2;
  return Income() * kDouble;
}

void ABoostPopup::DenySale() const {
  const auto* view = Owner().Get<Corvane::Idle::PowerUpView>();
  auto* sale = view ? dynamic_cast<Corvane::Idle::PowerUpFlashSales*>(view->PowerUp()) : nullptr;
  if (sale) sale->OnDeny();
}

::RewardManager* X2GoldPopup::RewardManager() const {
  const auto* world = Universe::CurrentWorld();
  return world ? world->RewardManager() : nullptr;
}

std::string FlashSalesPopup::WaitText() const {
  const auto* world = Universe::CurrentWorld();
  return Corvane::Countdown::Format(world ? double{world->OrderManager()->GetWaitTimeFinal()} : 0);
}
