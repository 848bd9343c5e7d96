#include "model/idle/AUpgradedManager.h"

#include "engine/reflect/Describe.h"
#include "model/idle/Upgradable.h"
#include "services/persistence/PersistentData.h"
#include "services/persistence/PersistentDataHelper.h"

namespace Corvane::Idle {

DESCRIBE(AUpgradedManager) {}

std::vector<Upgradable*> AUpgradedManager::WithoutNulls(std::vector<Upgradable*> upgradables) {
  std::erase(upgradables, nullptr);
  return upgradables;
}

void AUpgradedManager::Wakeup(Idle::World* world) {
  AWorldManager::Wakeup(world);
  for (Upgradable* upgradable : Upgradables()) upgradable->Wakeup();
  if (Parameters* set = ParameterSet()) {
    set->Setup();
    set->Prefix(set->name.empty() ? Name() : set->name, false);
  }
}

void AUpgradedManager::Begin() {
  for (Upgradable* upgradable : Upgradables()) upgradable->Begin();
  if (Parameters* set = ParameterSet()) set->Activate(true);
}

void AUpgradedManager::Shutdown() {
  for (Upgradable* upgradable : Upgradables()) upgradable->TearDown();
  if (Parameters* set = ParameterSet()) set->TearDown();
}

void AUpgradedManager::Prestige() {
  for (Upgradable* upgradable : Upgradables()) upgradable->Prestige();
}
void AUpgradedManager::BeforeRedata() {
  for (Upgradable* upgradable : Upgradables()) upgradable->BeforeRedata();
}
void AUpgradedManager::RedataReset() {
  for (Upgradable* upgradable : Upgradables()) upgradable->RedataReset();
}
void AUpgradedManager::AfterRedata() {
  for (Upgradable* upgradable : Upgradables()) upgradable->AfterRedata();
}

void AUpgradedManager::SavePersistentData(PersistentData& data) {
  for (Upgradable* upgradable : Upgradables()) data.Store(*upgradable);
}
void AUpgradedManager::LoadPersistentData(PersistentData& data) {
  for (Upgradable* upgradable : Upgradables()) PersistentDataHelper::LoadPart(data, *upgradable);
}

}  // namespace Corvane::Idle
