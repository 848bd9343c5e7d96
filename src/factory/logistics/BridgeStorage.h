#pragma once
#include "factory/logistics/AStorage.h"

class AMonoPort;

/// Stands for another storage. Without one it is empty and takes nothing.
class BridgeStorage : public AStorage {
  DESCRIBED(BridgeStorage, AStorage)

 public:
  engine::Ref<engine::Object> manualTarget;            // a storage, or what it stands on or below
  engine::Ref<AMonoPort> manualInPort, manualOutPort;  // none: those of the target

  void SetTarget(IStorage* target);
  /// Null as well when bridges lead in a circle.
  IStorage* Target() const;

  IStorageData* Data() const override { return Target() ? Target()->Data() : nullptr; }
  IPort* InPort() const override;
  IPort* OutPort() const override;
  float NetCount() const override { return Target() ? Target()->NetCount() : 0; }
  std::int32_t MaxBaseRowCount() const override { return Target() ? Target()->MaxBaseRowCount() : 0; }
  std::int32_t CurrentBaseRowCount() const override { return Target() ? Target()->CurrentBaseRowCount() : 0; }
  std::vector<IPackage*> Packages() const override;
  bool IsVisible() const override { return Target() && Target()->IsVisible(); }
  void Push(IPackage& package) override;
  IPackage* Pop() override { return Target() ? Target()->Pop() : nullptr; }
  IPackage* PopSpecific(const StorageRequest& request) override {
    return Target() ? Target()->PopSpecific(request) : nullptr;
  }
  float ConcurrentPopables() const override { return Target() ? Target()->ConcurrentPopables() : 0; }
  float ConcurrentPushables() const override { return Target() ? Target()->ConcurrentPushables() : 0; }
  void Clear() override;
  void Setup(IStorageData* data) override;
  void Sort() override;
  void Request(const std::shared_ptr<StorageRequest>& request) override;
  bool CanRequest(StorageAction action) const override { return Target() && Target()->CanRequest(action); }

  void OnWake() override { TrySetManual(); }
  void OnWorldInit() override { TrySetManual(); }

 private:
  void TrySetManual();
  void TellChanged() { InvokeChanged(); }
  engine::Ref<IStorage> target_;
};
