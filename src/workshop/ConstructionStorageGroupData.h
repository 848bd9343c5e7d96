#pragma once
#include <functional>
#include <unordered_set>

#include "factory/logistics/IStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"

class ConstructionManager;

/// The goods that the workshop has got. They are its Timbrex as one sees it: when that goes, so do they.
class ConstructionStorageGroupData : public StackStorageGroupData {
  DESCRIBED(ConstructionStorageGroupData, StackStorageGroupData)

 public:
  ConstructionManager* Manager() const { return manager_; }
  void SetManager(ConstructionManager* manager) { manager_ = manager; }
  bool IsRetaining() const { return isRetaining_; }

  float GetCurrentTimbrexsCount() const;
  /// Removes goods until they are worth no more than that. `onBeforeExitRetaining` comes at the end.
  void RetainPackages(float maxTimbrex, const std::function<void()>& onBeforeExitRetaining = {});

  void Wakeup(Corvane::Idle::World* world) override;

 private:
  PackageDatas AllPackages() const;
  void Remove(const std::unordered_set<std::shared_ptr<IPackageData>>& taken);

  ConstructionManager* manager_ = nullptr;  // an asset, which lives as long as this one
  bool isRetaining_ = false;
};
