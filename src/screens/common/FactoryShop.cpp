#include "screens/common/FactoryShop.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineUnlocker.h"
#include "model/idle/Upgradable.h"
#include "outdoor/AVehicleGroupData.h"
#include "screens/common/ShopSheet.h"

using Corvane::Idle::Upgradable;

DESCRIBE(FactoryShop) {
  type.Field<&FactoryShop::sheet>("sheet");
  type.Field<&FactoryShop::offerIcon>("offerIcon");
  type.Field<&FactoryShop::offers>("offers");
  type.Field<&FactoryShop::upgradables>("upgradables");
  type.Method<&FactoryShop::Refresh>("Refresh");
}

void FactoryShop::Refresh() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  if (!world || !world->IndoorManager()) return;
  for (const auto& machine : forSale_) machine->OnUnlockChanged.Remove<&FactoryShop::Refresh>(this);
  std::vector<MachineData*> machines = WorldExtensions::GetMainMachines(*world);
  std::erase_if(machines, [](const MachineData* one) { return !one->IsForSale(); });
  SortByUnlockCost(machines);
  if (machines.size() > static_cast<std::size_t>(offers)) machines.resize(offers);
  forSale_.assign(machines.begin(), machines.end());

  std::vector<std::shared_ptr<ShopOffer>> rows;
  for (MachineData* machine : machines) {
    machine->OnUnlockChanged.Add<&FactoryShop::Refresh>(this);
    const auto offer = engine::Make<ShopOffer>();
    offer->icon = machine->MachineIcon() ? machine->MachineIcon() : offerIcon.Get();
    offer->title = machine->DisplayName();
    offer->text = machine->Description();
    offer->spendable = engine::Make<MachineUnlocker>(*machine);
    rows.push_back(offer);
  }
  std::vector<Upgradable*> better;
  for (const auto& one : upgradables) better.push_back(one.Get());
  for (const auto& group : world->IndoorManager()->vehicleGroupDatas) {
    for (Upgradable* one : group->Upgradables()) better.push_back(one);
  }
  sheet->Show(rows, better);
}
