#include "factory/logistics/InstantStorageContenter.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/ATreeSpecies.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/PackageMapping.h"

DESCRIBE(InstantStorageContenter) {
  type.Field<&InstantStorageContenter::treeSpecies>("treeSpecies");
  type.Field<&InstantStorageContenter::mapping>("mapping");
  type.Field<&InstantStorageContenter::value>("value");
  type.Field<&InstantStorageContenter::manualStorage>("manualStorage");
  type.Method<&InstantStorageContenter::Fill>("Fill");
  type.Method<&InstantStorageContenter::EditorAddOne>("EditorAddOne");
  type.Method<&InstantStorageContenter::RemoveOne>("RemoveOne");
  type.Method<&InstantStorageContenter::Clear>("Clear");
}

AStorage* InstantStorageContenter::Storage() const {
  if (manualStorage) return manualStorage.Get();
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, storage_, true);
}

void InstantStorageContenter::AddOne(bool sort) {
  AStorage* storage = Storage();
  if (!storage || !treeSpecies || !mapping) return;
  const auto record = PackageDataFactory::Create<PackageData>();
  record->SetTreeSpecies(treeSpecies.Get());
  record->SetViewType(mapping->PkgType());
  record->SetBaseValue(value);
  IPackage* package = PackageFactory::CreatePackage(record);
  if (!package) return;
  storage->Push(*package);
  if (sort) storage->Sort();
}

void InstantStorageContenter::Fill() {
  AStorage* storage = Storage();
  if (!storage) return;
  for (float before = -1; storage->CanRequest(StorageAction::Push) && storage->NetCount() != before;) {
    before = storage->NetCount();
    AddOne(false);
  }
  storage->Sort();
}

void InstantStorageContenter::RemoveOne() {
  AStorage* storage = Storage();
  if (!storage || !storage->CanRequest(StorageAction::Pop)) return;
  if (IPackage* package = storage->Pop()) package->DoDestroy();
}

void InstantStorageContenter::Clear() {
  if (AStorage* storage = Storage()) storage->Clear();
}
