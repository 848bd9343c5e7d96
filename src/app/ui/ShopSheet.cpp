#include "app/ui/ShopSheet.h"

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
}

void ShopSheet::Show(const std::vector<std::shared_ptr<ShopOffer>>& forSale,
                     const std::vector<Upgradable*>& upgradables) {
  offers->Owner().SetActive(!forSale.empty());
  offers->Setup(engine::Make<SimpleSubViewListData<ShopOffer>>(forSale));
  upgrades->Setup(engine::Make<SimpleSubViewListData<Upgradable>>(upgradables));
}
