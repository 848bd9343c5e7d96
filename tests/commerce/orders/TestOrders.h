#pragma once
#include <gtest/gtest.h>

#include "commerce/orders/Order.h"
#include "commerce/orders/OrderManager.h"
#include "commerce/orders/StorageCapMod_Supervisor.h"
#include "commerce/orders/StorageSupervisor.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/PackageMappingResources.h"
#include "model/idle/OrderParameters.h"
#include "tests/factory/machines/TestFactory.h"

/// A factory with an order book, customers, and a storage of logs and boards for sale.
class TestOrders : public TestFactory {
 public:
  explicit TestOrders(const TestSave* save = nullptr) : TestFactory(save) {
    const bool isLoaded = engine::Content::Current().Load({
        {"OrderConfig", "OrderConfig.yaml", "!OrderConfig {}"},
        {"CustomerConfig", "CustomerConfig.yaml", R"(!CustomerConfig
customers:
  - !Customer { guid: builder, isVip: true, forConstruction: true }
  - !Customer { guid: vip, isVip: true, speeches: [gold] }
  - !Customer { guid: ann, speeches: [a, b, c, d, e, f, g, h], rejectSpeeches: [no] }
  - !Customer { guid: bob, speeches: [x] }
  - !Customer { guid: flash, forConstruction: true, isFlash: true }
)"},
    });
    EXPECT_TRUE(isLoaded);
    logs = AddKind<Log>(1);
    boards = AddKind<Board>(0.25f);
    main->packageMappingResources = Make<PackageMappingResources>();
    main->packageMappingResources->mappings = {logs, boards};
    sellables = Make<StackStorageData>();
    indoor->sellableStorageGroup = Make<StackStorageGroupData>();
    indoor->sellableStorageGroup->storageDatas = {sellables};
    main->orderManager = orders = Make<OrderManager>();
    orders->parameters = Make<OrderParameters>();
    orders->specialConfig = {-1, 2, 1000};  // none, unless a test wants one
  }

  template <class T> static PackageMapping* AddKind(float volume) {
    auto* kind = Make<PackageMapping>();
    kind->defaultTemplate =
        engine::Spawn("goods", nullptr, false)->Add<T>([&](T& one) { one.volumeCost = volume; });
    return kind;
  }
  static Corvane::Idle::LinearFormula* Always(double value) {
    auto* formula = Make<Corvane::Idle::LinearFormula>();
    formula->a = value;
    formula->b = 0;
    return formula;
  }
  /// Locked, and worth that on all levels.
  template <class T> T* AddSupervisor(const char* id, double value) {
    T* supervisor = Make<T>();
    supervisor->id = id;
    supervisor->startLevel = 0;
    supervisor->costFormula = supervisor->cardFormula = Always(1);
    supervisor->valueFormula = Always(value);
    supervisor->parameters = Make<Corvane::Idle::UpgradableParameters>();
    supervisors->all.push_back(supervisor);
    return supervisor;
  }
  /// He sells by himself as soon as he is unlocked, for half of the price.
  StorageSupervisor* AddStorekeeper(double room, double interval, double quantity) {
    auto* supervisor = AddSupervisor<StorageSupervisor>("rowan", 1);
    supervisor->capacityFormula = Always(room);
    supervisor->orderIntervalFormula = Always(interval);
    supervisor->orderQuantityFormula = Always(quantity);
    supervisor->orderValueFormula = Always(0.5);
    auto* modifier = Make<StorageCapMod_Supervisor>();
    modifier->preEquipSupervisor = supervisor;
    indoor->sellableStorageGroup->capacityModifier = modifier;
    return supervisor;
  }
  void Stock(const PackageMapping& kind, int count, double value = 10) {
    for (int i = 0; i < count; ++i) {
      const auto package = engine::Make<PackageData>();
      package->SetViewType(kind.PkgType());
      package->SetBaseValue(value);
      sellables->Push(package);
    }
  }
  /// In the book, as a customer would want it.
  std::shared_ptr<Order> Add(std::int32_t amount = 10, double value = 3) {
    const auto order = orders->SpawnOrder();
    order->product = boards;
    order->amount = amount;
    order->baseValue = value;
    orders->RegisterOrders({order});
    return order;
  }

  PackageMapping *logs, *boards;
  StackStorageData* sellables;
  OrderManager* orders;
};

/// Writes down what happens to an order book.
struct OrderEar : engine::Object {
  explicit OrderEar(OrderManager& orders) {
    orders.OnOrderListChanged.Add<&OrderEar::List>(this);
    orders.OnActiveOrderChanged.Add<&OrderEar::Active>(this);
    orders.OnOrderAccepted.Add<&OrderEar::Accepted>(this);
    orders.OnOrderFulfilling.Add<&OrderEar::Fulfilling>(this);
    orders.OnOrderFulfilled.Add<&OrderEar::Fulfilled>(this);
    orders.OnOrderClaimed.Add<&OrderEar::Claimed>(this);
    orders.OnOrderCanceled.Add<&OrderEar::Canceled>(this);
  }
  std::string Take() { return std::exchange(heard, {}); }
  void List(const OrderManager::OrderList& orders) { heard += "list" + std::to_string(orders.size()) + " "; }
  void Active(Order* order) { heard += order ? "active " : "idle "; }
  void Accepted(Order&) { heard += "accepted "; }
  void Fulfilling(Order&, int packages) { heard += "+" + std::to_string(packages) + " "; }
  void Fulfilled(Order&) { heard += "fulfilled "; }
  void Claimed(Order&) { heard += "claimed "; }
  void Canceled(Order&) { heard += "canceled "; }
  std::string heard;
};
