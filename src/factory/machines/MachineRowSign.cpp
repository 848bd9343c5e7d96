#include "factory/machines/MachineRowSign.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"

DESCRIBE(MachineRowSign) {
  type.Field<&MachineRowSign::visiblity>("visiblity");
  type.Field<&MachineRowSign::chainRowIndex>("chainRowIndex");
  type.Field<&MachineRowSign::lowered>("lowered");
}

void MachineRowSign::OnEnable() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  if (world && world->IndoorManager()) lines_ = world->IndoorManager()->machineChains;
  for (const auto& line : lines_) line->OnUnlockLevelChanged.Set<&MachineRowSign::RefreshVisibility>(this);
  RefreshVisibility();
}

void MachineRowSign::OnDisable() {
  for (const auto& line : std::exchange(lines_, {})) {
    line->OnUnlockLevelChanged.Remove<&MachineRowSign::RefreshVisibility>(this);
  }
}

void MachineRowSign::RefreshVisibility() {
  const auto place = static_cast<std::size_t>(chainRowIndex);
  bool isThere = false, hasAny = false;
  for (const auto& line : lines_) {
    if (place >= line->machineDatas.size()) continue;
    const MachineData& machine = *line->machineDatas[place];
    hasAny |= machine.isUnlocked();
    isThere |= !machine.RequiredNewFactory();
  }
  visiblity->SetActive(isThere);
  visiblity->SetLocalPosition({0, hasAny ? -lowered : 0, 0});
}
