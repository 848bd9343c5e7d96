#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "commerce/orders/OrderConfig.h"
#include "model/idle/AUpgradedManager.h"
#include "model/values/EventedValue.h"
#include "ui/framework/IValueTrigger.h"
#include "utility/core/CombinedCondition.h"

class OrderParameters;
class OrderStock;
class StorageSupervisor;
class SupervisorManager;

/// The order book of a world. It owns all orders, finds new ones among the goods that the factory has, and
/// tells everybody what becomes of them.
class OrderManager : public AUpgradedManager, public IValueTrigger {
  DESCRIBED(OrderManager, AUpgradedManager, IValueTrigger)

 public:
  /// How often a batch comes with a special order.
  struct SpecialConfig {
    DESCRIBED(SpecialConfig)
    float chance = 0.15f;
    std::int32_t minSeparation = 2, maxSeparation = 7;  // batches since the last one
  };
  /// The same for pieces of blueprints. No order brings them yet.
  struct ConstructionConfig {
    DESCRIBED(ConstructionConfig)
    float pieceChance = 0.08f;
    std::int32_t maxPieceInterval = 10;
  };
  using OrderList = std::vector<std::shared_ptr<Order>>;

  // ---- authored
  engine::Ref<Corvane::Idle::Upgradable> maxCapUpgrade;         // larger orders
  engine::Ref<Corvane::Idle::Upgradable> waitReductionUpgrade;  // earlier ones
  engine::Ref<Corvane::Idle::Upgradable> valueAddUpgrade;       // dearer ones
  engine::Ref<Corvane::Idle::Upgradable> bizPointUpgrade;
  engine::Ref<Corvane::Idle::Upgradable> flashSaleDurationUpgrade;
  std::int32_t baseBizPointFew = 2, baseBizPointAverage = 3, baseBizPointPlenty = 4;
  engine::Ref<OrderParameters> parameters;
  SpecialConfig specialConfig, specialConfigSubscribed;
  ConstructionConfig constructionConfig;

  std::vector<Corvane::Idle::Upgradable*> Upgradables() const override;
  /// Those that are paid with biz points.
  std::vector<Corvane::Idle::Upgradable*> BizUpgradables() const;
  Corvane::Idle::Upgradable* MaxCapUpgrade() const { return maxCapUpgrade.Get(); }
  Corvane::Idle::Upgradable* WaitReductionUpgrade() const { return waitReductionUpgrade.Get(); }
  Corvane::Idle::Upgradable* ValueAddUpgrade() const { return valueAddUpgrade.Get(); }
  Corvane::Idle::Upgradable* BizPointUpgrade() const { return bizPointUpgrade.Get(); }
  Corvane::Idle::Upgradable* FlashSaleDurationUpgrade() const { return flashSaleDurationUpgrade.Get(); }
  Corvane::Idle::Parameters* ParameterSet() const override;
  OrderParameters* Parameters() const { return parameters.Get(); }
  Corvane::Idle::IParameter* ShopValueMultParameter() const;
  Corvane::Idle::IParameter* MaxCapParameter() const;
  Corvane::Idle::IParameter* WaitReductionParameter() const;
  Corvane::Idle::IParameter* ValueMultParameter() const;
  Corvane::Idle::IParameter* FewBizAddParameter() const;
  Corvane::Idle::IParameter* AverageBizAddParameter() const;
  Corvane::Idle::IParameter* PlentyBizAddParameter() const;
  Corvane::Idle::IParameter* FlashSaleDurationAddParameter() const;
  Corvane::Idle::IParameter* FlashSaleDurationAdd_Final_Parameter() const;
  const SpecialConfig& CurrentSpecialConfig() const;
  const ConstructionConfig& CurrentConstructionConfig() const { return constructionConfig; }
  ::OrderConfig* OrderConfig() const { return ::OrderConfig::Instance(); }
  ::CustomerConfig* CustomerConfig() const;
  engine::Event<Corvane::Idle::Upgradable&> OnUpgraded;
  void InvokeOnUpgraded(Corvane::Idle::Upgradable& upgradable) { OnUpgraded(upgradable); }

  // ---- the book, in the order in which they came; an accepted one moves to the end
  const OrderList& Orders() const { return orders_; }
  bool HasOrder() const { return !orders_.empty(); }
  bool HasAutoOrder() const;
  virtual bool HasCustomerOrder() const;
  std::vector<Order*> AcceptedOrders() const;
  std::vector<Order*> AcceptedUnfulfilledOrders() const;
  // The first of those, or null.
  Order* ActiveOrder() const;            // accepted
  Order* ActiveProcessingOrder() const;  // accepted, and not yet fulfilled
  Order* OrderForConstruction() const;   // that of the workshop, accepted or not
  bool HasProcessingOrder() const { return ActiveProcessingOrder(); }
  Order* ActiveAutoOrder() const;
  Order* ActiveCustomerOrder() const;
  /// It is out of the book, but lives until the next one is claimed.
  Order* LastClaimedOrder() const { return lastClaimedOrder_.get(); }

  engine::Event<const OrderList&> OnOrderListChanged;
  engine::Event<> OnOrdersRenewed;
  engine::Event<Order&> OnOrderAccepted, OnOrderFulfilled, OnOrderClaimed, OnOrderCanceled;
  engine::Event<Order*> OnActiveOrderChanged;  // with the active order, which may be null
  engine::Event<Order&, std::int32_t> OnOrderFulfilling;
  void InvokeOrderListChanged();
  void InvokeActiveOrderChanged();

  /// A new order that is not in the book yet.
  std::shared_ptr<Order> SpawnOrder();
  void RegisterOrders(const OrderList& orders);
  void RemoveOrders(const std::function<bool(const Order&)>& pred);
  void ClearOrders();

  // ---- pace
  float CurrWaitTime = 0;       // seconds until customers come
  float CurrWaitTimeAuto = -1;  // seconds until the supervisor finds one; negative while he does not look
  std::int32_t SinceLastSpecialOrder = 0;
  std::int32_t SinceLastBlueprintPiece = 0;
  ElbrinExtra::DataArchitecture::EventedBool HasSessionAcceptedAnyOrder;
  ElbrinExtra::CombinedCondition PauseNewOrder;  // any vote keeps new customers away

  /// New customers in the place of all that are there.
  void RenewOrders();
  /// There is enough for new ones, and no order is lost that the player has accepted.
  bool CanRenewOrders() const;
  void TestOrders() { RenewOrders(); }
  void ResetWait();
  void RenewAutoOrder();
  void ResetAutoWait();

  // ---- new orders. None of these puts them into the book.
  /// From customers for what lies in the storages; none when these are empty.
  OrderList GenerateOrders(std::int32_t count);
  std::shared_ptr<Order> GenerateAutoOrder();  // or null
  /// For goods that give the workshop so much Timbrex; null when there are none.
  std::shared_ptr<Order> GenerateConstructionOrder(float timbrexAmount, bool skipStockCheck);

  // ---- figures of new orders
  /// What there is to order from its world.
  OrderStock CalculateOrderMetas() const;
  struct SizedAmount {
    std::int32_t amount;
    std::optional<Order::QuantityType> newQuantity;  // when there are too few for the size asked for
  };
  SizedAmount CalculateAmount(Order::QuantityType quantity, double productivityInSecond,
                              std::int32_t inStock) const;
  // The same for one size, as it is drawn. `overrideRnd` is a point of its range, from 0 to 1.
  using QuantityConfig = ::OrderConfig::QuantityConfig;
  double CalculateAmount(const QuantityConfig& config, double productivityInMinute,
                         std::optional<float> overrideRnd) const;
  bool IsStockSufficient(const QuantityConfig& config, double productivityInMinute,
                         std::int32_t inStock) const;
  bool CanCoverAllStock(const QuantityConfig& config, double productivityInMinute,
                        std::int32_t inStock) const;
  SecuredDouble CalculateValueMult(Order::QualityType quality) const;
  double CalculateResourceAmount(const Order& order, ResourceType resource) const;
  static double CalculateResourceScaling(const Order& order, float storageCapacity);
  static float CalculateGoodDealPoint(const Order& order);
  std::int32_t GetBizPoint(Order::QuantityType quantity) const;
  SecuredDouble GetWaitTimeFinal() const;  // seconds between customers
  SecuredDouble GetMaxCapAdd() const;      // how much more orders want
  SecuredDouble GetValueMultFinal() const;
  SecuredDouble GetValueMultStatisticsAvg() const;

  ::SupervisorManager* SupManager() const;  // null without a world
  /// That of the goods for sale; null without one.
  StorageSupervisor* SellingStorageSupervisor() const;
  bool CanAutoOrder() const;
  bool CanOrderRewardInResources() const;

  std::string Key() const override { return "OrderManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void Check(const engine::ContentCheck& check) const override;

  /// What conditions can wait for.
  enum Category { kOrderCount, kHasActive, kHasProcessing, kHasConstruction };
  std::vector<std::string> CategoryNames() const override {
    return {"OrderCount", "HasActive", "HasProcessing", "HasConstruction"};
  }
  double GetCategoryValue(int category) const override;

 private:
  void OnAnOrderAccepted(Order& order);
  void OnAnOrderRejected(Order& order);
  void OnAnOrderFulfilling(Order& order, std::int32_t packages);
  void OnAnOrderFulfilled(Order& order);
  void OnAnOrderClaimed(Order& order);
  void OnAnOrderCanceled(Order& order);
  void SetAmount(Order& order, const OrderStock& stock, std::int32_t most);
  void AddResourceReward(Order& order, float storageCapacity);
  /// After a load.
  void GoOnFromSave();
  /// In silence; returns how many there were.
  std::size_t DropOrders(const std::function<bool(const Order&)>& pred);
  void KeepClaimed(std::shared_ptr<Order> order);
  void Announce(Category category);

  static constexpr float kLongestWait = 120;      // seconds between customers
  static constexpr float kLeastCapacity = 37.5f;  // for which rewards in resources are measured

  OrderList orders_;
  std::shared_ptr<Order> lastClaimedOrder_;
};
