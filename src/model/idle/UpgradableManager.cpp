#include "model/idle/UpgradableManager.h"

#include "engine/reflect/Describe.h"
#include "model/idle/Upgradable.h"
#include "services/persistence/PersistentData.h"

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
  world_ = world;
  for (Upgradable* upgradable : Upgradables()) {
    upgradable->SetManager(this);
    upgradable->Wakeup();
  }
}

void UpgradableManager::Begin() {
  for (Upgradable* upgradable : Upgradables()) upgradable->Begin();
}
void UpgradableManager::BeforeRedata() {
  for (Upgradable* upgradable : Upgradables()) upgradable->BeforeRedata();
}
void UpgradableManager::RedataReset() {
  for (Upgradable* upgradable : Upgradables()) upgradable->RedataReset();
}
void UpgradableManager::AfterRedata() {
  for (Upgradable* upgradable : Upgradables()) upgradable->AfterRedata();
}

void UpgradableManager::SavePersistentData(PersistentData& data) {
  for (Upgradable* upgradable : Upgradables()) data.Store(*upgradable);
}
void UpgradableManager::LoadPersistentData(PersistentData& data) {
  for (Upgradable* upgradable : Upgradables()) data.Load(*upgradable);
}

}  // namespace Corvane::Idle
