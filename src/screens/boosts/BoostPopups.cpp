/*
 * Works out what the boost popups display, chiefly the income per minute with and without the
 * boost. The boost is taken from the PowerUpView on the popup's own object and looked up anew on
 * each call, so nothing here can go stale. Without a view or a world both incomes are 0.
 */
#include "screens/boosts/BoostPopups.h"

#include "app/world/PowerUp.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "factory/machines/BundleMachineGen_01.h"
#include "model/idle/FactoryParameters.h"
#include "progression/RewardManager.h"
#include "screens/common/PowerUpView.h"

DESCRIBE(ABoostPopup) {
  type.Property<&ABoostPopup::Income>("Income");
  type.Property<&ABoostPopup::BoostedIncome>("BoostedIncome");
}
DESCRIBE(X2GoldPopup) { type.Property<&X2GoldPopup::RewardManager>("RewardManager"); }
DESCRIBE(X2SpeedPopup) { type.Method<&X2SpeedPopup::Deny>("Deny"); }
DESCRIBE(FlashSalesPopup) {
  type.Property<&FlashSalesPopup::PackingText>("PackingText");
  type.Method<&FlashSalesPopup::Deny>("Deny");
}

Corvane::Idle::PowerUp* ABoostPopup::Boost() const {
  const auto* view = Owner().Get<Corvane::Idle::PowerUpView>();
  return view ? view->PowerUp() : nullptr;
}

SecuredDouble ABoostPopup::Income() const {
  constexpr double kMinute = 60;
  const auto* world = World();
  if (!world || !Boost()) return 0;
  const SecuredDouble now = world->Parameters()->ProcessEarning()->Value() * kMinute;
  // A running boost is already part of the current value, so its factor is divided out. With 200 a
  // minute and an active factor of 2 this gives 100, and BoostedIncome makes 200 of it again. If
  // the boost is not active, the same 200 stays 200 and becomes 400.
  return Boost()->Activated() ? now / Boost()->FinalFactor() : now;
}
SecuredDouble ABoostPopup::BoostedIncome() const {
  return Boost() ? Income() * Boost()->FinalFactor() : SecuredDouble(0);
}

void ABoostPopup::DenySale() const {
  // The cast yields null for a missing boost as well as for one of another kind, so both are
  // passed over.
  if (auto* sale = dynamic_cast<Corvane::Idle::PowerUpFlashSales*>(Boost())) sale->OnDeny();
}

::RewardManager* X2GoldPopup::RewardManager() const {
  const auto* world = World();
  return world ? world->RewardManager() : nullptr;
}

std::string FlashSalesPopup::PackingText() const {
  return engine::Format("×{0:0.#}", BundleMachineGen_01::kSaleSpeed);
}
