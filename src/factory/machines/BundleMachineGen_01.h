#pragma once
#include <optional>
#include <vector>

#include "factory/machines/MachineGeneration.h"

class BundlePackage;

/// Waits until nothing more arrives, then ties all that lies in the machine into one bundle.
class BundleMachineGen_01 : public MachineGeneration {
  DESCRIBED(BundleMachineGen_01, MachineGeneration)

 public:
  static constexpr float kSaleSpeed = 3;  // times as fast, during a flash sale
  float timeToStartBundling = 0.5f;       // seconds of quiet

  bool CanCountdown() const;
  bool IsBundling() const { return bundling_.has_value(); }
  /// Forgets what it is bundling; the bundle, if there is one already, stays below it.
  void ClearBundling() { bundling_.reset(); }
  void DestroyBundling();

  void OnInitialize() override {}
  void OnUpdate(float deltaTime) override;
  void RevertPackages() override;
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t requestId) override;

 private:
  struct BundlingInfo {
    float timeLeft;                // -1 once the bundle is made
    std::vector<IPackage*> bound;  // that went into it
    engine::Ref<IPackage> bundle;
  };
  void DoBundle();
  BundlePackage* GenerateBundle(const std::vector<IPackage*>& packages);

  float countdown_ = 0;
  std::optional<BundlingInfo> bundling_;
};
