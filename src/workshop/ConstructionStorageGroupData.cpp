#include "workshop/ConstructionStorageGroupData.h"

#include <algorithm>
#include <unordered_set>

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/IPackageDataExt.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(ConstructionStorageGroupData) {}

namespace {

float TimbrexOf(const std::shared_ptr<IPackageData>& package) {
  return IPackageDataExt::GetConstructionTimbrexCount(package.get());
}

/// The largest that fit into `excess`, and if that is not enough, larger ones.
std::unordered_set<std::shared_ptr<IPackageData>> Select(PackageDatas packages, float excess) {
  std::stable_sort(packages.begin(), packages.end(),
                   [](const auto& a, const auto& b) { return TimbrexOf(a) > TimbrexOf(b); });
  std::unordered_set<std::shared_ptr<IPackageData>> taken;
  float sum = 0;
  const auto take = [&](const auto& package) {
    if (taken.insert(package).second) sum += TimbrexOf(package);
  };
  for (const auto& package : packages) {
    if (TimbrexOf(package) > 0 && TimbrexOf(package) <= excess - sum) take(package);
  }
  for (const auto& package : packages) {
    if (sum >= excess) break;
    take(package);
  }
  return taken;
}

}  // namespace

void ConstructionStorageGroupData::Wakeup(Corvane::Idle::World* world) {
  StackStorageGroupData::Wakeup(world);
  isRetaining_ = false;
}

PackageDatas ConstructionStorageGroupData::AllPackages() const {
  PackageDatas all;
  for (const auto& storage : storageDatas) {
    const PackageDatas packages = storage->Packages();
    all.insert(all.end(), packages.begin(), packages.end());
  }
  return all;
}

float ConstructionStorageGroupData::GetCurrentTimbrexsCount() const {
  float sum = 0;
  for (const auto& package : AllPackages()) sum += TimbrexOf(package);
  return sum;
}

void ConstructionStorageGroupData::RetainPackages(float maxTimbrex,
                                                  const std::function<void()>& onBeforeExitRetaining) {
  // What it ends and tells may change the Timbrex again.
  if (std::exchange(isRetaining_, true)) return;
  const float excess = GetCurrentTimbrexsCount() - maxTimbrex;
  if (excess > 0) Remove(Select(AllPackages(), excess));
  if (onBeforeExitRetaining) onBeforeExitRetaining();
  isRetaining_ = false;
}

void ConstructionStorageGroupData::Remove(const std::unordered_set<std::shared_ptr<IPackageData>>& taken) {
  for (const auto& storage : storageDatas) {
    PackageDatas left = storage->Packages();
    if (std::erase_if(left, [&taken](const auto& one) { return taken.contains(one); }) == 0) continue;
    std::reverse(left.begin(), left.end());
    storage->ReplaceDataSilent(std::move(left));
    storage->ManualInvokeAllChanged();
  }
  for (const auto& package : taken) package->DisposeData();
}
