#include "factory/logistics/AStorageGroupData.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/logistics/AStorageCapacityModifier.h"
#include "factory/logistics/AStorageData.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/T.h"

DESCRIBE(AStorageGroupData) {
  type.Field<&AStorageGroupData::guid>("guid");
  type.Field<&AStorageGroupData::capacityModifier>("capacityModifier");
  type.Field<&AStorageGroupData::keepOnPrestige>("keepOnPrestige");
  type.Field<&AStorageGroupData::displayName>("displayName");
  type.Field<&AStorageGroupData::icon>("icon");
  type.Field<&AStorageGroupData::iconSelector>("iconSelector");
}

std::string AStorageGroupData::DisplayName() const {
  const std::string text = T::Say(displayName);
  return text.empty() ? displayName : text;
}

engine::Sprite* AStorageGroupData::Icon() const { return AssetSelector::UseValue(iconSelector, icon.Get()); }

void AStorageGroupData::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  for (AStorageData* storage : AStorageDatas()) storage->Setup();
  if (!capacityModifier) return;
  capacityModifier->Wakeup(world);
  capacityModifier->Manage(this);
}

void AStorageGroupData::Begin() {
  if (capacityModifier) capacityModifier->Begin();
}

void AStorageGroupData::Shutdown() {
  if (capacityModifier) capacityModifier->Shutdown();
  for (AStorageData* storage : AStorageDatas()) storage->TearDown();
}

void AStorageGroupData::Prestige() {
  if (capacityModifier) capacityModifier->Prestige();
  if (KeepOnPrestige()) return;
  for (AStorageData* storage : AStorageDatas()) storage->Clear();
}

void AStorageGroupData::BeforeRedata() {
  if (capacityModifier) capacityModifier->BeforeRedata();
}
void AStorageGroupData::RedataReset() {
  for (AStorageData* storage : AStorageDatas()) storage->Clear();
  if (capacityModifier) capacityModifier->RedataReset();
}
void AStorageGroupData::AfterRedata() {
  for (AStorageData* storage : AStorageDatas()) storage->ManualInvokeAllChanged();
  if (capacityModifier) capacityModifier->AfterRedata();
}

void AStorageGroupData::SavePersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::SaveList(data, "storages", AStorageDatas());
  if (capacityModifier) data.Store(*capacityModifier);
}
void AStorageGroupData::LoadPersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::LoadList(data, "storages", AStorageDatas());
  if (capacityModifier) PersistentDataHelper::LoadPart(data, *capacityModifier);
}
