/*
 * Creates packages at intervals while it is enabled and, if it has a storage, asks it to take
 * them. Spawn makes a package and Deliver sends the request, keeping the pair in waiting_ until
 * the storage grants a place. OnFrame looks for requests that ended without an answer and asks
 * again, or destroys the package when the storage is gone.
 */
#include "factory/logistics/InstantPackageSpawner.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/ATreeSpecies.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/StorageRequestHelper.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace ElbrinExtra;

DESCRIBE(InstantPackageSpawner) {
  type.Field<&InstantPackageSpawner::treeSpecies>("treeSpecies");
  type.Field<&InstantPackageSpawner::mapping>("mapping");
  type.Field<&InstantPackageSpawner::value>("value");
  type.Field<&InstantPackageSpawner::spawnEach>("spawnEach");
  type.Field<&InstantPackageSpawner::spawnInterval>("spawnInterval");
  type.Field<&InstantPackageSpawner::durationSeconds>("durationSeconds");
  type.Field<&InstantPackageSpawner::durationTimes>("durationTimes");
  type.Field<&InstantPackageSpawner::requireStorage>("requireStorage");
  type.Field<&InstantPackageSpawner::manualStorage>("manualStorage");
}

void InstantPackageSpawner::OnEnable() {
  // A count of at least 1 goes before the seconds: 4 times at an interval of 0.5 last 2 seconds.
  const float duration =
      durationTimes >= 1 ? spawnInterval * static_cast<float>(durationTimes) : durationSeconds;
  const auto spawn = [this](float /*time*/, float /*step*/) {
    for (int i = 0; i < spawnEach; ++i) Spawn();
  };
  spawning_ = ObjectExtensions::QURNRepeatCall(*this, spawn, duration, spawnInterval);
}

/// A wait ends when the spawner becomes inactive, and with the storage.
void InstantPackageSpawner::OnFrame() {
  // Collected first, because Deliver adds to waiting_, which must not happen while erase_if walks
  // through it.
  std::vector<engine::Ref<IPackage>> left;
  std::erase_if(waiting_, [&left](const auto& one) {
    // waiting_ does not keep a request alive; it expires when nobody else holds it.
    if (one.second.expired()) left.push_back(one.first);
    return one.second.expired();
  });
  for (const auto& package : left) {
    if (package && manualStorage) {
      Deliver(*package);
    } else if (package) {
      package->DoDestroy();
    }
  }
}

void InstantPackageSpawner::Spawn() {
  AStorage* storage = manualStorage.Get();
  // Without requireStorage a package is made in any case, and remains a child of the spawner if
  // there is no storage.
  if (requireStorage && !(storage && storage->Data() && storage->CanRequest(StorageAction::Push))) {
    return;
  }
  const auto record = PackageDataFactory::Create<PackageData>();
  record->SetTreeSpecies(treeSpecies.Get());
  record->SetViewType(mapping->PkgType());
  // A positive value wins, then the one of the species, then 1.
  record->SetBaseValue(value > 0 ? value : treeSpecies ? treeSpecies->LogValue() : SecuredDouble(1));
  IPackage* package = PackageFactory::CreatePackage(record);
  if (!package) return;
  package->Transform().SetParent(&Owner());
  ObjectExtensions::ResetToIdentity(package->Transform(), false);
  if (storage) Deliver(*package);
}

void InstantPackageSpawner::Deliver(IPackage& package) {
  const auto request = engine::Make<PushRequest>();
  // Entered before the request goes out, so that the callback finds the pair even if it is called
  // at once. Callers make sure that manualStorage is set.
  waiting_.emplace_back(&package, request);
  StorageRequestHelper::RequestPush(
      *this, *manualStorage, request,
      [this, &package](IStorage& to, const auto& pushReq, const StoragePushLocation& place) {
        // Ends the wait before the storage takes the package; otherwise OnFrame would later
        // deliver it again or destroy it.
        std::erase_if(waiting_, [&package](const auto& one) { return one.first.Get() == &package; });
        place.CommonJump(package, 0, 0);
        to.Push(package);
        pushReq->OnCompleted();
      });
}
