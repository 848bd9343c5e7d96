#include "screens/common/ShopSheet.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "model/idle/Upgradable.h"
#include "ui/framework/ISpendable.h"
#include "ui/framework/SubViewList.h"

using Corvane::SimpleSubViewListData;
using Corvane::Idle::Upgradable;

DESCRIBE(ShopOffer) {
  type.Field<&ShopOffer::title>("title");
  type.Field<&ShopOffer::text>("text");
  type.Field<&ShopOffer::icon>("icon");
  type.Field<&ShopOffer::spendable>("spendable");
}
DESCRIBE(ShopOfferView) {}
DESCRIBE(ShopSheet) {
  type.Field<&ShopSheet::offers>("offers");
  type.Field<&ShopSheet::upgrades>("upgrades");
  type.Field<&ShopSheet::badge>("badge");
}

void ShopSheet::Show(const std::vector<std::shared_ptr<ShopOffer>>& forSale,
                     const std::vector<Upgradable*>& upgradables) {
  offers_ = forSale;
  upgradables_.assign(upgradables.begin(), upgradables.end());
  offers->Owner().SetActive(!forSale.empty());
  offers->Setup(engine::Make<SimpleSubViewListData<ShopOffer>>(forSale));
  upgrades->Setup(engine::Make<SimpleSubViewListData<Upgradable>>(upgradables));
}

void ShopSheet::OnEnable() {
  StopAllRoutines();  // it may have been off while its object was active
  if (badge) StartRoutine(RefreshBadge());
}

engine::Routine ShopSheet::RefreshBadge() {
  for (;;) {
    badge->SetActive(CanPay());
    co_await engine::Seconds(0.5f);
  }
}

bool ShopSheet::CanPay() const {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  if (!world) return false;
  const auto canBuy = [world](const auto& offer) {
    return offer->spendable->Cost() <= world->GetCurrency(offer->spendable->Currency());
  };
  const auto canUpgrade = [world](const auto& one) {
    return one->CanUpgrade(world->GetCurrency(one->currency));
  };
  return std::any_of(offers_.begin(), offers_.end(), canBuy) ||
         std::any_of(upgradables_.begin(), upgradables_.end(), canUpgrade);
}
