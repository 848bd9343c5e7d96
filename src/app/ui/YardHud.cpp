#include "app/ui/YardHud.h"

#include "app/world/WorldVisual.h"
#include "model/idle/FactoryParameters.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
  type.Field<&YardHud::list>("list");
  type.Field<&YardHud::upgradables>("upgradables");
  type.Field<&YardHud::OnReady>("OnReady");
}

void YardHud::OnStart() { StartRoutine(Show()); }

engine::Routine YardHud::Show() {
  using Corvane::Idle::Universe;
  co_await engine::Until([] { return Universe::Instance() && Universe::Instance()->Current(); });
  world->ResetWorld();
  income->Setup(Universe::Instance()->Current()->Parameters()->ProcessEarning());
  list->Setup(engine::Make<Corvane::SimpleSubViewListData<Corvane::Idle::Upgradable>>(upgradables));
  co_await engine::Until([] { return WorldVisual::Active() != nullptr; });
  OnReady();
}
