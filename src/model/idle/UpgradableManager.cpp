#include "model/idle/UpgradableManager.h"

#include "engine/reflect/Describe.h"
#include "model/idle/Upgradable.h"

namespace Corvane::Idle {

DESCRIBE(UpgradableManager) {
  type.Field<&UpgradableManager::id>("id");
  type.Field<&UpgradableManager::moneyUpgrader>("moneyUpgrader");
}

std::vector<std::pair<std::string, engine::Object*>> UpgradableManager::Meta() const {
  std::vector<std::pair<std::string, engine::Object*>> meta;
  for (Upgradable* upgradable : Upgradables()) meta.emplace_back(upgradable->ID(), upgradable);
  return meta;
}

void UpgradableManager::Wakeup(Idle::World* world) {
  for (Upgradable* upgradable : Upgradables()) upgradable->SetManager(this);
  AUpgradedManager::Wakeup(world);
}

}  // namespace Corvane::Idle
