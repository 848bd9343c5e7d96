#pragma once
#include "factory/logistics/AStorageData.h"
#include "factory/logistics/PackageStack.h"

/// The goods of one pile. What was put on it last is taken first.
class StackStorageData : public AStorageData {
  DESCRIBED(StackStorageData, AStorageData)

 public:
  PackageDatas Packages() const override { return stack_.TopFirst(); }
  float Count() const override { return stack_.Volume(); }
  /// Puts others in the place of all that it holds, the first one at the bottom. Nobody is told.
  void ReplaceDataSilent(PackageDatas packages);
  /// The records themselves have changed.
  void Recount();
  std::string Key() const override { return "StackStorageData"; }

 protected:
  std::size_t Number() const override { return stack_.BottomFirst().size(); }
  double AverageBaseValue() const override { return stack_.AverageBaseValue(); }
  void DoPush(std::shared_ptr<IPackageData> package) override { stack_.Push(std::move(package)); }
  std::shared_ptr<IPackageData> DoPop() override { return stack_.Pop(); }
  std::shared_ptr<IPackageData> DoPeek() const override { return stack_.Peek(); }
  void DoClear() override { stack_.Dispose(); }
  void DoSavePackages(Corvane::PersistentData& data) override;
  void DoLoadPackages(Corvane::PersistentData& data) override;

 private:
  PackageStack stack_;
};
