#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/AWorldManager.h"
#include "engine/reflect/WiredEvent.h"
#include "model/values/ResourceAmount.h"
#include "ui/framework/IValueTrigger.h"
#include "utility/core/Ranges.h"
#include "workshop/BlueprintManager.h"

class Construction;
class ConstructionOrder;
class ConstructionPart;
class ConstructionSite;
class ConstructionStorageGroupData;
class ConstructionSupervisor;
class ConstructionTrain;
class Customer;
class ForkliftGroupData;
class OrderManager;
class SupervisorManager;
class TutorialPhase;
class VehicleSupervisor;
class WorkerAvatar;
class WorldStatistics;
namespace Corvane {
class TimeController;
}
enum class ConstructionEffect : std::int32_t;

/// The workshop of a world. Once its site is built, customers ask for houses; the player takes one order at a
/// time, pays for its parts with what is in stock, and ships what is finished.
class ConstructionManager : public AWorldManager, public IValueTrigger {
  DESCRIBED(ConstructionManager, AWorldManager, IValueTrigger)

 public:
  using OrderList = std::vector<std::shared_ptr<ConstructionOrder>>;
  using ConstructionList = std::vector<std::shared_ptr<Construction>>;

  // ---- authored
  engine::Ref<ConstructionSite> site;
  std::vector<ResourceAmount> storageCapacity_ConstructionSite;  // until the site is built
  engine::Ref<BlueprintManager> blueprints;
  engine::Ref<ConstructionStorageGroupData> storageGroup;
  engine::Ref<ForkliftGroupData> forkliftGroup;
  engine::Ref<::WorkerAvatar> workerAvatar;  // not read: the selector knows each yard's
  AssetSelector workerAvatarSelector;
  engine::Ref<::ConstructionTrain> constructionTrain;
  AssetSelector constructionTrainSelector;
  ElbrinExtra::RangeFloat orderCashMultRange{0.9f, 1.1f};
  float timbrexOrderInterval = 120;                  // seconds
  engine::Ref<TutorialPhase> tutPhaseToEnableSleep;  // after it, the forklifts can tire
  std::int32_t flashStartAfterOrders = 2;            // some customers are in a hurry once so many were served
  double flashPendingTime = 300;                     // seconds that they wait for an answer
  double flashOrderRewardMult = 2, flashChance = 0.2;
  engine::WiredEvent<> onFlashOrderFinished;  // nobody is in a hurry any more, for whatever reason

  // ---- what it tells
  engine::Event<ResourceType, double> OnResourceChanged;
  engine::Event<> OnOrderListChanged, OnConstructionListChanged, OnSiteChanged;
  engine::Event<Blueprint&> OnAnyBlueprintChanged;
  engine::Event<Construction&> OnConstructionStateChanged;  // or that of a part
  engine::Event<Construction&> OnConstructionShip;          // it leaves the list right after

  // ---- parts; null without one
  ConstructionSite* Site() const { return site.Get(); }
  std::vector<engine::Ref<Blueprint>> Blueprints() const;
  ::WorkerAvatar* WorkerAvatar() const;
  ::ConstructionTrain* ConstructionTrain() const;
  WorldStatistics* Statistics() const;
  SupervisorManager* SupMng() const;
  VehicleSupervisor* Supervisor_Forklift() const;
  ConstructionSupervisor* Supervisor_Storage() const;
  ConstructionSupervisor* Supervisor_Build() const;
  ConstructionSupervisor* Supervisor_Resource() const;
  ConstructionSupervisor* Supervisor_Value() const;
  // What they make better.
  virtual double ResourceCostMult() const;
  virtual double BuildSpeedMult() const;
  virtual double OrderValueMult() const;

  const ElbrinExtra::RangeFloat& OrderCashMultRange() const { return orderCashMultRange; }
  std::int32_t FlashStartAfterOrders() const { return flashStartAfterOrders; }
  double FlashChance() const { return flashChance; }
  double FlashPendingTime() const { return flashPendingTime; }
  double FlashOrderRewardMult() const { return flashOrderRewardMult; }

  bool IsSiteBuilt() const;
  /// There is a place for it.
  virtual bool IsAvailable() const;
  /// And it is built.
  virtual bool IsOperating() const;
  /// Its forklifts can fall asleep.
  virtual bool IsForkliftSleepable() const;
  void InvokeSiteChanged();

  // ---- stock
  const std::vector<ResourceAmount>& Resources() const { return resources_; }
  virtual double GetResourceAmount(ResourceType resource) const;
  virtual double GetResourceCapacity(ResourceType resource) const;
  void SetResourceAmount(ResourceType resource, double target);
  /// What has no room is lost, unless it was bought.
  virtual void ChangeResourceAmount(ResourceType resource, double change, bool allowOverCapacity = false);
  bool HasEnoughResource(ResourceType resource, double amount) const;
  bool HasEnoughResource(const ResourceAmount& amount) const;
  bool HasEnoughResource(const std::vector<ResourceAmount>& amounts) const;
  void SpendResource(ResourceType resource, double amount) { ChangeResourceAmount(resource, -amount); }
  void SpendResource(const ResourceAmount& amount) { SpendResource(amount.resource, amount.amount); }
  void SpendResource(const std::vector<ResourceAmount>& amounts);
  virtual void AddResourceFromMainOrder(ResourceType resource, double amount);
  /// Those that the player has ever got for an order.
  const std::vector<ResourceType>& ResourcesReceivedFromMainOrder() const { return received_; }
  void ClearResources();
  void ClampResourceAmounts();
  /// Its storages show no more Timbrex than there is.
  void UpdateTimbrexStorage();

  // ---- Timbrex, which the factory delivers for an order of the workshop
  float TimeToTimbrexOrder = 0;  // seconds until it asks for some
  virtual void ResetTimeToTimbrexOrder() { TimeToTimbrexOrder = timbrexOrderInterval; }
  /// What it is going to ask for; 0 while it needs none, or has asked already.
  std::int32_t NextTimbrexOrder() const;
  virtual void AutoRequestTimbrexOrder() { RequestTimbrexOrder(NextTimbrexOrder()); }
  void RequestTimbrexOrder(std::int32_t amount);
  void EnsureTimbrexOrderForSiteBuild();

  // ---- orders: up to three offers, or the one that was accepted
  const OrderList& Orders() const { return orders_; }
  /// Other offers; there are none while an order is under way.
  void RefreshOrders();
  bool CanRefreshOrders() const;
  /// The same for a video. `onEnded` comes in any case.
  void RefreshOrdersByVideo(const engine::Callback<>& onEnded);
  std::shared_ptr<ConstructionOrder> CreateNewOrder(Blueprint& blueprint);
  /// Somebody who wants nothing yet; null when all do.
  Customer* GetFreeCustomer() const;
  void RegisterOrder(const OrderList& orders);
  void RemoveOrders(const std::function<bool(const ConstructionOrder&)>& predicate);
  void RemoveOrders(const OrderList& orders);
  void ClearOrders();
  void InvokeOrderListChanged();
  void TriggerFlashOrderFinished() { onFlashOrderFinished(); }

  // ---- what is being built
  const ConstructionList& Constructions() const { return constructions_; }
  std::shared_ptr<Construction> CreateNewConstruction(Blueprint& blueprint);
  void RegisterConstruction(const std::shared_ptr<Construction>& construction);
  void RemoveConstructions(const std::function<bool(const Construction&)>& predicate);
  void RemoveConstructions(const ConstructionList& constructions);
  void ClearConstructions();
  void InvokeConstructionListChanged() { OnConstructionListChanged(); }

  // ---- for developers
  void TestRefreshOrders() { RefreshOrders(); }
  void TestClearOrders() { ClearOrders(); }
  void TestClearConstructions() { ClearConstructions(); }
  void TestRndConstruction();
  void TestRequestTimbrex() { RequestTimbrexOrder(20); }

  // ---- life
  std::string Key() const override { return "ConstructionManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  /// What conditions can wait for.
  enum Category { kAvailable, kSiteBuilt, kTimbrex, kNails, kPaint, kExpressOrder };
  std::vector<std::string> CategoryNames() const override {
    return {"Available", "SiteBuilt", "Timbrex", "Nails", "Paint", "Express Order"};
  }
  double GetCategoryValue(int category) const override;
  std::string GetDescription(int category, double value) const override;

 private:
  std::vector<AWorldManager*> Children() const;
  ConstructionSupervisor* SupervisorFor(ConstructionEffect effect) const;
  OrderManager* MainOrders() const;
  std::int32_t RoomForTimbrex() const;
  void Announce(Category category) { ValueChanged(category, GetCategoryValue(category)); }
  void Listen(bool listen);

  Blueprint* DrawBlueprint(double lockedChance, const std::vector<ConstructionSize>& sizes) const;
  void DrawFlashOrder(OrderList& offers) const;
  bool DropOrders(const std::function<bool(const ConstructionOrder&)>& predicate);
  std::shared_ptr<ConstructionOrder> FindOrder(const Construction& construction) const;
  void MatchConstructionsOrder();
  std::shared_ptr<Construction> BuildFor(const std::shared_ptr<ConstructionOrder>& order);
  void ValidateOrdersAndConstruction();
  void ValidateConstructionParts();
  void TryAutoCompleteConstructions();

  void OnOrderStateChanged(ConstructionOrder& order);
  void OnOrderAccepted(ConstructionOrder& order);
  void OnConstructionAnyStateChanged(Construction& construction) { OnConstructionStateChanged(construction); }
  void OnConstructionPartStateChanged(Construction& construction, ConstructionPart& /*part*/) {
    OnConstructionStateChanged(construction);
  }
  void OnConstructionShipped(Construction& construction);
  void OnBlueprintChanged(Blueprint& blueprint) { OnAnyBlueprintChanged(blueprint); }
  void OnSiteCompleted();
  void OnBuildSupervisorChanged(Corvane::Idle::Upgradable& /*supervisor*/) { ValidateConstructionParts(); }
  void OnClockChanged(Corvane::TimeController* /*clock*/) { ValidateConstructionParts(); }
  void OnTimeTraveled(Corvane::Idle::World& world, SecuredDouble seconds);

  std::vector<ResourceAmount> resources_;  // none twice, and none of which there is nothing
  std::vector<ResourceType> received_;
  OrderList orders_;
  ConstructionList constructions_;
};
