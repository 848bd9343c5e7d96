#include "factory/logistics/InstantPackageSpawner.h"

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/PackageMapping.h"
#include "outdoor/TreeSpecies.h"

DESCRIBE(InstantPackageSpawner) {
  type.Field<&InstantPackageSpawner::treeSpecies>("treeSpecies");
  type.Field<&InstantPackageSpawner::mapping>("mapping");
  type.Field<&InstantPackageSpawner::value>("value");
  type.Field<&InstantPackageSpawner::spawnEach>("spawnEach");
  type.Field<&InstantPackageSpawner::spawnInterval>("spawnInterval");
  type.Field<&InstantPackageSpawner::manualStorage>("manualStorage");
}

void InstantPackageSpawner::OnFrame() {
  time_ += engine::Time().delta;
  if (time_ < spawnInterval) return;
  time_ -= spawnInterval;
  for (int i = 0; i < spawnEach; ++i) Spawn();
}

void InstantPackageSpawner::Spawn() const {
  if (!manualStorage || !manualStorage->Data() || !manualStorage->CanRequest(StorageAction::Push)) return;
  const auto record = engine::Make<PackageData>();
  record->SetTreeSpecies(treeSpecies.Get());
  record->SetViewType(mapping->PkgType());
  record->SetBaseValue(value > 0 ? value : treeSpecies ? treeSpecies->LogValue() : SecuredDouble(1));
  IPackage* package = PackageFactory::CreatePackage(record);
  if (!package) return;
  const auto request = engine::Make<PushRequest>();
  request->onPushReady = {this, [this, package, own = request.get()](const StoragePushLocation& place) {
                            package->Transform().SetPose(place.position, place.rotation);
                            manualStorage->Push(*package);
                            own->OnCompleted();
                          }};
  manualStorage->Request(request);
}
