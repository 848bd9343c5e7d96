#include "factory/logistics/StackStorageGroupData.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/logistics/AStorageCapacityModifier.h"
#include "factory/logistics/StackStorageData.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/T.h"

DESCRIBE(StackStorageGroupData) {
  type.Field<&StackStorageGroupData::guid>("guid");
  type.Field<&StackStorageGroupData::displayName>("displayName");
  type.Field<&StackStorageGroupData::icon>("icon");
  type.Field<&StackStorageGroupData::iconSelector>("iconSelector");
  type.Field<&StackStorageGroupData::storageDatas>("storageDatas");
  type.Field<&StackStorageGroupData::capacityModifier>("capacityModifier");
  type.Field<&StackStorageGroupData::keepOnPrestige>("keepOnPrestige");
}

std::string StackStorageGroupData::DisplayName() const {
  const std::string text = T::Say(displayName);
  return text.empty() ? displayName : text;
}

engine::Sprite* StackStorageGroupData::Icon() const {
  return AssetSelector::UseValue(iconSelector, icon.Get());
}

void StackStorageGroupData::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  for (const auto& storage : storageDatas) storage->Setup();
  if (!capacityModifier) return;
  capacityModifier->Wakeup(world);
  capacityModifier->Manage(this);
}

void StackStorageGroupData::Begin() {
  if (capacityModifier) capacityModifier->Begin();
}

void StackStorageGroupData::Shutdown() {
  if (capacityModifier) capacityModifier->Shutdown();
  for (const auto& storage : storageDatas) storage->TearDown();
}

void StackStorageGroupData::Prestige() {
  if (capacityModifier) capacityModifier->Prestige();
  if (keepOnPrestige) return;
  for (const auto& storage : storageDatas) storage->Clear();
}

void StackStorageGroupData::BeforeRedata() {
  if (capacityModifier) capacityModifier->BeforeRedata();
}
void StackStorageGroupData::RedataReset() {
  for (const auto& storage : storageDatas) storage->Clear();
  if (capacityModifier) capacityModifier->RedataReset();
}
void StackStorageGroupData::AfterRedata() {
  for (const auto& storage : storageDatas) storage->ManualInvokeAllChanged();
  if (capacityModifier) capacityModifier->AfterRedata();
}

void StackStorageGroupData::SavePersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::SaveList(data, "storages", storageDatas);
  if (capacityModifier) data.Store(*capacityModifier);
}
void StackStorageGroupData::LoadPersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::LoadList(data, "storages", storageDatas);
  if (capacityModifier) PersistentDataHelper::LoadPart(data, *capacityModifier);
}
