#pragma once
#include "factory/logistics/AStorage.h"
#include "factory/logistics/Port.h"

/// Goods that come here leave the game.
class TerminatingStorage : public AStorage {
  DESCRIBED(TerminatingStorage, AStorage)

 public:
  IStorageData* Data() const override { return nullptr; }
  float NetCount() const override { return 0; }
  std::vector<IPackage*> Packages() const override { return {}; }
  IPort* InPort() const override { return port_.get(); }
  void Push(IPackage& package) override;
  IPackage* Pop() override { return nullptr; }
  void Setup(IStorageData* /*data*/) override {}
  void Request(const std::shared_ptr<StorageRequest>& request) override;
  bool CanRequest(StorageAction action) const override { return action == StorageAction::Push; }

  void OnWake() override { port_ = engine::Make<QuickPort>(&Owner()); }

 private:
  std::shared_ptr<QuickPort> port_;
};
