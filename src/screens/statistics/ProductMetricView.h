#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/IDataProvider.h"

class MachineChainData;
class PackageMapping;
class StackStorageData;
namespace Corvane::Idle {
class World;
}

/// A kind of goods: how much of it waits to be sold, what that is worth, and whether more of it comes.
class ProductMetricView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(ProductMetricView, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<PackageMapping> Product;
  std::vector<engine::Ref<StackStorageData>> Storages;
  std::vector<engine::Ref<MachineChainData>> MachineChains;
  bool AlwaysVisible = false;

  bool HasProduction = false;  // a machine makes it
  bool HasSellOutput = false;  // a line ends with it
  std::int32_t InStockCount = 0;
  SecuredDouble ApproxValue = 0;
  float CapacityCost = 0, CapacityHas = 0;  // of all storages together
  std::string StateText() const;            // what becomes of it
  bool ViewVisible() const { return AlwaysVisible || HasProduction; }
  /// Customers can get it now, or as soon as the line has made some.
  bool IsForSale() const { return HasSellOutput || InStockCount > 0; }

  void Setup(PackageMapping* product);
  /// Looks at the current world.
  void ResetComponents();
  void SetStorages(const std::vector<StackStorageData*>& storages);
  void SetMachines(const std::vector<engine::Ref<MachineChainData>>& chains);
  void OnStorageChanged();
  void OnChainUnlockChanged();

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnPrestiged(Corvane::Idle::World& /*world*/) { ResetComponents(); }
};

/// All goods that the factory can make, and how full its storages are.
class ProductMetricsView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(ProductMetricsView, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<ProductMetricView> viewPrefab;
  engine::Ref<engine::SceneObject> viewRoot;

  const std::vector<engine::Ref<ProductMetricView>>& Views() const { return views_; }
  std::int32_t InStockCount() const { return inStockCount_; }
  SecuredDouble ApproxValue() const { return approxValue_; }
  float CapacityUsage() const { return capacityUsage_; }  // 1 when nothing more fits in

  void ResetViews();
  void Recalc();

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

  void OnEnable() override { ResetViews(); }

 private:
  void OnViewChanged(Corvane::IDataProvider& /*view*/, std::int32_t /*mask*/, engine::Value /*data*/) {
    Recalc();
  }

  std::vector<engine::Ref<ProductMetricView>> views_;
  std::int32_t inStockCount_ = 0;
  SecuredDouble approxValue_ = 0;
  float capacityUsage_ = 0;
};
