#include "screens/common/ForestShop.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "model/idle/Upgradable.h"
#include "outdoor/ChopperGroupData.h"
#include "outdoor/ForestData.h"
#include "outdoor/ForestGroupData.h"
#include "outdoor/ForestTruckGroupData.h"
#include "outdoor/ForestUnlocker.h"
#include "outdoor/OutdoorManager.h"
#include "outdoor/PlanterGroupData.h"
#include "screens/common/ShopSheet.h"
#include "ui/framework/Keys.h"
#include "ui/framework/T.h"

using Corvane::Idle::Upgradable;

DESCRIBE(ForestShop) {
  type.Field<&ForestShop::sheet>("sheet");
  type.Field<&ForestShop::offerIcon>("offerIcon");
  type.Method<&ForestShop::Refresh>("Refresh");
}

void ForestShop::Refresh() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  const OutdoorManager* outdoor = world ? world->OutdoorManager() : nullptr;
  if (!outdoor) return;
  if (next_) next_->IsActive.OnValueChanged.Remove<&ForestShop::Refresh>(this);
  next_ = nullptr;
  std::vector<std::shared_ptr<ShopOffer>> offers;
  if (const ForestGroupData* forests = outdoor->ForestGroupData()) {
    const auto& all = forests->ForestDatas();
    const auto next =
        std::find_if(all.begin(), all.end(), [](const auto& forest) { return !forest->IsActive.Value(); });
    if (next != all.end()) next_ = *next;
  }
  if (next_) {
    next_->IsActive.OnValueChanged.Add<&ForestShop::Refresh>(this);
    const auto offer = engine::Make<ShopOffer>();
    offer->icon = offerIcon;
    offer->title = next_->DisplayName();
    offer->text = engine::Format(T::_(Corvane::Keys::Forest_Area_Xha).value_or(""), next_->Area());
    offer->spendable = next_->Unlocker();
    offers.push_back(offer);
  }
  std::vector<Upgradable*> upgradables;
  for (const AUpgradedManager* group : std::initializer_list<AUpgradedManager*>{
           outdoor->ChopperGroupData(), outdoor->PlanterGroupData(), outdoor->ForestTruckGroupData()}) {
    if (!group) continue;
    for (Upgradable* one : group->Upgradables()) {
      if (!one->hidden) upgradables.push_back(one);
    }
  }
  sheet->Show(offers, upgradables);
}
