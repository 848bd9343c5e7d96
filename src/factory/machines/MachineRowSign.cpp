#include "factory/machines/MachineRowSign.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"

DESCRIBE(MachineRowSign) {
  type.Field<&MachineRowSign::visiblity>("visiblity");
  type.Field<&MachineRowSign::chainRowIndex>("chainRowIndex");
}

void MachineRowSign::RefreshVisibility() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  const IndoorManager* factory = world ? world->IndoorManager() : nullptr;
  const auto place = static_cast<std::size_t>(chainRowIndex);
  visiblity->SetActive(factory && std::any_of(factory->machineChains.begin(), factory->machineChains.end(),
                                              [place](const auto& chain) {
                                                return place < chain->machineDatas.size() &&
                                                       !chain->machineDatas[place]->RequiredNewFactory();
                                              }));
}
