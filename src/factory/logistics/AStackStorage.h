#pragma once
#include "factory/logistics/AStorage.h"
#include "factory/logistics/LocationData.h"
#include "factory/logistics/StorageRequestQueue.h"

class AMonoPort;

/// A pile of goods that mirrors its data: one view for each record, in the same order. It serves requests
/// strictly in their order. Those derived from it know where the packages lie.
class AStackStorage : public AStorage {
  DESCRIBED(AStackStorage, AStorage)

 public:
  engine::Ref<AMonoPort> inPort, outPort;
  engine::Ref<engine::SceneObject> pkgsParent;  // none: its own object
  bool niceSorting = false;                     // by the priorities of the views, the highest on top
  /// When somebody changes the data past the storage, the views of what is still there stay; otherwise all
  /// are made anew.
  bool refreshPackageOnManualChange = false;

  engine::SceneObject* PkgsParent() const { return pkgsParent.Get(); }
  void SetPkgsParent(engine::SceneObject* parent) { pkgsParent = parent; }
  IStorageData* Data() const override { return data_.Get(); }
  float NetCount() const override;
  IPort* InPort() const override;
  IPort* OutPort() const override;
  std::vector<IPackage*> Packages() const override { return {packages_.rbegin(), packages_.rend()}; }
  void Push(IPackage& package) override;
  IPackage* Pop() override;
  IPackage* PopSpecific(const StorageRequest& request) override;
  void Setup(IStorageData* data) override;
  void Request(const std::shared_ptr<StorageRequest>& request) override;
  bool CanRequest(StorageAction action) const override;
  float ConcurrentPopables() const override;
  float ConcurrentPushables() const override;
  void Sort() override;
  /// What the request would get now: the topmost package that suits it, or null.
  IPackage* PeekSpecific(const StorageRequest& request) const;
  /// Those above a package are lifted off, and put back.
  bool SpecificPopping() const { return specificPopping_; }
  engine::Event<IPackage*> OnStackPop, OnStackPush;

  void OnFrame() override;
  void OnDestroy() override;

 protected:
  engine::SceneObject& Parent() const { return pkgsParent ? *pkgsParent : Owner(); }
  /// From the bottom to the top.
  const std::vector<IPackage*>& Pile() const { return packages_; }
  std::int32_t PackagesUpTo(std::int32_t most) const;
  /// A place in the world, so far from the foot of the pile.
  LocationData PlaceAt(glm::vec3 offset) const;
  /// The place of that package in the world, counted from the bottom, or of the next one.
  virtual LocationData GetPackageWorldLocation(std::size_t index) const = 0;
  /// Where the next one shall be brought.
  virtual StoragePushLocation NextPlace() const;
  void DoClear() override;
  /// It has new data, and a view for each record.
  virtual void PostSetup() {}

 private:
  void SetDataAndListeners(IStorageData* data);
  void TellChanged() { InvokeChanged(); }
  void OnDataChangedManually();
  void DropViews(const PackageDatas& keep);
  void CreateViews();
  void SortNicelySilent();
  bool MirrorsTheTop() const;
  std::size_t FindSpecific(const StorageRequest& request) const;

  engine::Ref<IStorageData> data_;
  std::vector<IPackage*> packages_;  // the top one last
  std::shared_ptr<StorageRequestQueue> requests_ = engine::Make<StorageRequestQueue>();
  bool specificPopping_ = false;
};
