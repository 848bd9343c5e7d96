#pragma once
#include <optional>

#include "engine/content/Asset.h"
#include "factory/logistics/PackageStack.h"
#include "services/persistence/IDataPersistent.h"
#include "ui/framework/IValueTrigger.h"

class StorageParameters;

/// The goods of one pile. What was put on it last is taken first.
class StackStorageData : public engine::Asset,
                         public virtual IStorageData,
                         public Corvane::IDataPersistent,
                         public IValueTrigger {
  DESCRIBED(StackStorageData, engine::Asset, IValueTrigger)

 public:
  float capacity = 10;
  engine::Ref<StorageParameters> parameters;

  PackageDatas Packages() const override { return stack_.TopFirst(); }
  float Count() const override { return stack_.Volume(); }
  float Capacity() const override { return dynamicCapacity_.value_or(capacity); }
  /// In the place of the authored one; -1 while there is none.
  float DynamicCapacity() const { return dynamicCapacity_.value_or(-1); }
  void SetDynamicCapacity(float capacity);
  void ClearDynamicCapacity();

  void Push(std::shared_ptr<IPackageData> package) override;
  std::shared_ptr<IPackageData> Pop() override;
  std::shared_ptr<IPackageData> Peek() const override { return stack_.Peek(); }
  void Clear() override;
  /// Puts others in the place of all that it holds, the first one at the bottom. Nobody is told.
  void ReplaceDataSilent(PackageDatas packages);
  /// The records themselves have changed.
  void Recount();
  void ManualInvokeAllChanged();

  void Setup();
  void TearDown();
  std::string Key() const override { return "StackStorageData"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  // What conditions can wait for.
  std::vector<std::string> CategoryNames() const override {
    return {"Count", "Count_Number", "Count_Volume"};
  }
  double GetCategoryValue(int category) const override;

 private:
  void AfterChange();
  void TriggerValues();
  void UpdateParameters();

  PackageStack stack_;
  std::optional<float> dynamicCapacity_;
};
