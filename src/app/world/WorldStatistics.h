#pragma once
#include <array>
#include <initializer_list>
#include <string>
#include <vector>

#include "app/life/AWorldManager.h"
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredLong.h"
#include "ui/framework/IValueTrigger.h"

class AStatistics;
class ConstructionOrder;
class Order;
class PackageStatistics;
class ProductionStatistics;
class TreeData;
namespace Corvane::Idle {
class Upgradable;
}

/// What players have done in a world since they first came. Missions, offers and the tutorial wait for these
/// numbers.
class WorldStatistics : public AWorldManager, public IValueTrigger {
  DESCRIBED(WorldStatistics, AWorldManager, IValueTrigger)

 public:
  /// The numbers of the categories; the last one is none.
  enum Counter {
    kUnused,
    kTreeChopped,
    kTreePlanted,
    kOrderProcessed,
    kBizUpgradedCount,
    kDiamondSpent,
    kBizPointSpent,
    kFreeChestOpened,
    kPremiumChestOpened,
    kBizChestOpened,
    kForestLogTransported,
    kSellPackageTransported,
    kOrderAccepted,
    kCardsCollected,
    kCashEarned,
    kDiamondEarned,
    kBizPointEarned,
    kMissionChestsOpened,
    kPackageProduced,
    kReputationEarned,
    kReputationSpent,
    kConstructionOrderAccepted,
    kConstructionOrderCompleted,
    kConstructionOrderClaimed,
    kConstructionStarted,
    kConstructionCompleted,
    kConstructionShipped,
    kBlueprintUnlocks,
    kBlueprintEvolves,
    kBlueprintPieceCollected,
    kFlashConstructionOrderAccepted,
    kFlashConstructionOrderCompleted,
    kFlashConstructionOrderClaimed,
    kWorkshopChestOpened,
    kCounters
  };
  static constexpr int kCategories = kWorkshopChestOpened;

  engine::Ref<ProductionStatistics> production;
  engine::Ref<PackageStatistics> packages;
  ProductionStatistics* Production() const { return production.Get(); }
  PackageStatistics* Packages() const { return packages.Get(); }

  SecuredLong TotalTreeChopped() const { return Whole(kTreeChopped); }
  SecuredLong TotalTreePlanted() const { return Whole(kTreePlanted); }
  SecuredLong TotalOrderProcessed() const { return Whole(kOrderProcessed); }
  SecuredLong TotalBizUpgradedCount() const { return Whole(kBizUpgradedCount); }
  SecuredDouble TotalDiamondSpent() const { return totals_[kDiamondSpent]; }
  SecuredDouble TotalBizPointSpent() const { return totals_[kBizPointSpent]; }
  SecuredLong TotalFreeChestOpened() const { return Whole(kFreeChestOpened); }
  SecuredLong TotalPremiumChestOpened() const { return Whole(kPremiumChestOpened); }
  SecuredLong TotalBizChestOpened() const { return Whole(kBizChestOpened); }
  SecuredLong TotalForestLogTransported() const { return Whole(kForestLogTransported); }
  SecuredLong TotalSellPackageTransported() const { return Whole(kSellPackageTransported); }
  SecuredLong TotalOrderAccepted() const { return Whole(kOrderAccepted); }
  SecuredLong TotalCardsCollected() const { return Whole(kCardsCollected); }
  SecuredDouble TotalCashEarned() const { return totals_[kCashEarned]; }
  SecuredDouble TotalDiamondEarned() const { return totals_[kDiamondEarned]; }
  SecuredDouble TotalBizPointEarned() const { return totals_[kBizPointEarned]; }
  SecuredLong TotalPackageProduced() const { return Whole(kPackageProduced); }
  SecuredDouble TotalReputationEarned() const { return totals_[kReputationEarned]; }
  SecuredDouble TotalReputationSpent() const { return totals_[kReputationSpent]; }
  SecuredLong TotalConstructionOrderAccepted() const { return Whole(kConstructionOrderAccepted); }
  SecuredLong TotalConstructionOrderCompleted() const { return Whole(kConstructionOrderCompleted); }
  SecuredLong TotalConstructionOrderClaimed() const { return Whole(kConstructionOrderClaimed); }
  SecuredLong TotalConstructionStarted() const { return Whole(kConstructionStarted); }
  SecuredLong TotalConstructionCompleted() const { return Whole(kConstructionCompleted); }
  SecuredLong TotalConstructionShipped() const { return Whole(kConstructionShipped); }
  SecuredLong TotalBlueprintUnlocks() const { return Whole(kBlueprintUnlocks); }
  SecuredLong TotalBlueprintEvolves() const { return Whole(kBlueprintEvolves); }
  SecuredLong TotalBlueprintPieceCollected() const { return Whole(kBlueprintPieceCollected); }
  SecuredLong TotalFlashConstructionOrderAccepted() const { return Whole(kFlashConstructionOrderAccepted); }
  SecuredLong TotalFlashConstructionOrderCompleted() const { return Whole(kFlashConstructionOrderCompleted); }
  SecuredLong TotalFlashConstructionOrderClaimed() const { return Whole(kFlashConstructionOrderClaimed); }
  SecuredLong TotalWorkshopChestOpened() const { return Whole(kWorkshopChestOpened); }
  SecuredLong TotalChestOpened() const;  // those of the workshop are not counted
  SecuredLong MissionChestsOpened() const { return TotalChestOpened(); }
  SecuredDouble GetVIPInvestorBaseIncome() const;

  void OnEarnCash(SecuredDouble amount) { Count(kCashEarned, amount); }
  void OnEarnDiamond(SecuredDouble amount) { Count(kDiamondEarned, amount); }
  void OnEarnBizPoint(SecuredDouble amount) { Count(kBizPointEarned, amount); }
  void OnEarnReputation(SecuredDouble amount) { Count(kReputationEarned, amount); }
  void OnSpendDiamond(SecuredDouble amount) { Count(kDiamondSpent, amount); }
  void OnSpendBizPoint(SecuredDouble amount) { Count(kBizPointSpent, amount); }
  void OnSpendReputation(SecuredDouble amount) { Count(kReputationSpent, amount); }
  void OnOpenFreeChest() { CountChest(kFreeChestOpened); }
  void OnOpenPremiumChest() { CountChest(kPremiumChestOpened); }
  void OnOpenBizChest() { CountChest(kBizChestOpened); }
  void OnOpenWorkshopChest() { totals_[kWorkshopChestOpened] += 1; }
  void OnCardsCollected(int count) { Count(kCardsCollected, count); }
  void OnPkgTransported_ForestLog(int count);
  void OnPkgTransported_Selling(int count);
  void OnPkgProduced(int count) { Count(kPackageProduced, count); }
  void OnConstructionOrderAccepted(const ConstructionOrder& order);
  void OnConstructionOrderCompleted(const ConstructionOrder& order);
  void OnConstructionOrderClaimed(const ConstructionOrder& order);
  void OnConstructionStarted() { CountConstruction(kConstructionStarted); }
  void OnConstructionCompleted() { CountConstruction(kConstructionCompleted); }
  void OnConstructionShipped() { CountConstruction(kConstructionShipped); }
  void OnBlueprintUnlock();
  void OnBlueprintEvolve() { CountBlueprint(kBlueprintEvolves); }
  void OnBlueprintPieceCollect(int /*amount*/) { CountBlueprint(kBlueprintPieceCollected); }

  std::string Key() const override { return "WorldStatistics"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override { Listen(false); }  // what another save brings is no work
  void RedataReset() override { totals_ = {}; }
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  /// Six totals were once kept in the record of the world itself.
  void MigrateStatsFromWorld(Corvane::PersistentData& worldRecord);

  std::vector<std::string> CategoryNames() const override;
  double GetCategoryValue(int category) const override;
  std::string GetDescription(int category, double value) const override;

 private:
  std::vector<AStatistics*> AllStatistics() const;
  SecuredLong Whole(Counter counter) const;
  void Listen(bool listen);
  void Announce(std::initializer_list<int> categories);
  void Count(Counter counter, double amount);
  void CountChest(Counter counter);
  void CountOrder(Counter counter, const Order& order);
  void CountConstruction(Counter counter, bool isFlash = false, Counter flashCounter = kUnused);
  void CountBlueprint(Counter counter);

  void OnAOrderAccepted(Order& order) { CountOrder(kOrderAccepted, order); }
  void OnAOrderClaimed(Order& order) { CountOrder(kOrderProcessed, order); }
  void OnATreeChopped(TreeData*) { Count(kTreeChopped, 1); }
  void OnATreePlanted(TreeData*) { Count(kTreePlanted, 1); }
  void OnABizUpgraded(Corvane::Idle::Upgradable&) { Count(kBizUpgradedCount, 1); }

  std::array<double, kCounters> totals_{};
};
