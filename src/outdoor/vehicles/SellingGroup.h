#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/reflect/Type.h"
#include "factory/logistics/IStorageData.h"
#include "factory/machines/IndoorSub.h"
#include "model/values/SecuredDouble.h"

class BridgeStorage;
class ForkliftGroup;
class IStorage;
class MachineGroup;
class Order;
class OrderManager;
class SellingTruck;
class SellingTruckPath;
class StoragePack;

/// The dock from which goods leave for the customers. A truck comes while somebody waits for an order, takes
/// on bundles, and pays as it leaves: first for the orders, in their turn, then for whatever else it has.
class SellingGroup : public IndoorSub {
  DESCRIBED(SellingGroup, engine::Component)

 public:
  AssetSelector truckPrefabSelector;
  engine::Ref<engine::Transform> cashFXLocator;  // none: above the truck
  engine::Ref<StoragePack> srcPack;              // with what can be sold
  engine::Ref<BridgeStorage> bundleBridge;       // from the bundling machine to the dock, while a truck loads
  engine::Ref<MachineGroup> bundleMachineGroup;
  engine::Ref<::ForkliftGroup> inputForkliftGroup;  // it feeds that machine
  std::int32_t minPkgCountForTrucks = 10;

  SellingTruck* TruckPrefab() const;
  ::ForkliftGroup* ForkliftGroup() const;
  const std::vector<engine::Ref<SellingTruckPath>>& Paths() const;
  std::vector<SellingTruck*> AllTrucks() const;

  bool NeedTruck() const;
  bool HasAnyPackages() const;
  bool EnoughPackagesForTruck() const;
  /// How many of its goods the packing machine and the trucks at the dock have.
  std::int32_t CountOnTheWay(const Order& order) const;
  /// How much the orders for the present product lack that is not on its way already.
  float GetOrderVolumeToPickup() const;

  void UpdateBundlingBridge();
  /// Lets those go that have enough, alone or together.
  void CheckTrucks();
  void OnTruckReachedPickup(SellingTruck& /*truck*/) { UpdateBundlingBridge(); }
  void OnTruckLeavePickup(SellingTruck& /*truck*/) { UpdateBundlingBridge(); }
  /// Once for each truck.
  void TrySell(SellingTruck& truck);
  /// All that lies there, without any order. It stays there.
  void TrySell(const IStorage& storage);

  void OnWorldInit() override;
  void OnWorldInitCompleted() override;

 private:
  OrderManager* Orders() const;
  PackageDatas OnTheWay(const Order& order) const;
  void RefreshOrderFilter();
  void OnActiveOrderChanged(Order* /*order*/) { CheckTrucks(); }
  void ShowCash(const SellingTruck& truck, const SecuredDouble& value) const;

  mutable engine::Ref<::ForkliftGroup> forkliftGroup_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<SellingTruckPath> paths_;
};
