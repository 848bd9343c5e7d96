#pragma once
#include <deque>

#include "factory/logistics/AStorage.h"

class APackageFilter;
class SpecificPopRequest;

/// A pile of goods that mirrors its data: one view for each record, in the same order. It serves requests
/// strictly in their order. Those derived from it know where the packages lie.
class AStackStorage : public AStorage {
  DESCRIBED(AStackStorage, AStorage)

 public:
  engine::Ref<engine::SceneObject> inPort, outPort;
  engine::Ref<engine::SceneObject> pkgsParent;  // none: its own object
  bool niceSorting = false;                     // by the priorities of the views, the highest on top

  IStorageData* Data() const override { return data_.Get(); }
  float NetCount() const override;
  engine::SceneObject* InPort() const override { return inPort.Get(); }
  engine::SceneObject* OutPort() const override { return outPort.Get(); }
  std::vector<IPackage*> Packages() const override { return {packages_.rbegin(), packages_.rend()}; }
  void Push(IPackage& package) override;
  IPackage* Pop() override;
  IPackage* PopSpecific(const StorageRequest& request) override;
  void Clear() override;
  void Setup(IStorageData* data) override;
  void Request(const std::shared_ptr<StorageRequest>& request) override;
  bool CanRequest(StorageAction action) const override;
  float ConcurrentPopables() const override;
  float ConcurrentPushables() const override;
  /// Puts every package in its place.
  virtual void Sort();
  engine::Event<IPackage*> OnStackPop, OnStackPush;

  void OnDestroy() override;

 protected:
  engine::SceneObject& Parent() const { return pkgsParent ? *pkgsParent : Owner(); }
  /// From the bottom to the top.
  const std::vector<IPackage*>& Pile() const { return packages_; }
  /// The place of that package, counted from the bottom, or of the next one.
  virtual StoragePushLocation GetPackageWorldLocation(std::size_t index) const = 0;

 private:
  void ListenToData(bool listen);
  void TellChanged() { InvokeChanged(); }
  void OnDataChangedManually();
  void DropViews();
  void CreateViews();
  void SortNicelySilent();
  std::size_t FindSpecific(const StorageRequest& request) const;
  void ServeNext();

  engine::Ref<IStorageData> data_;
  std::vector<IPackage*> packages_;  // the top one last
  std::deque<std::shared_ptr<StorageRequest>> requests_;
  bool isServing_ = false;  // the first of them
};
