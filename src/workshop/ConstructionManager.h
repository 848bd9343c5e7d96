#pragma once
#include <memory>
#include <vector>

#include "app/life/AWorldManager.h"
#include "model/values/ResourceAmount.h"
#include "workshop/BlueprintManager.h"

class AVehicleGroupData;
class ConstructionOrder;
class ConstructionSite;
class ConstructionSupervisor;

/// The workshop of a world. Nobody builds there yet.
class ConstructionManager : public AWorldManager {
  DESCRIBED(ConstructionManager, AWorldManager)

 public:
  engine::Ref<AVehicleGroupData> forkliftGroup;
  engine::Ref<BlueprintManager> blueprints;
  engine::Ref<ConstructionSite> site;
  float TimeToTimbrexOrder = 0;  // seconds until it asks the factory for Timbrex

  engine::Event<Blueprint&> OnAnyBlueprintChanged;

  std::vector<engine::Ref<Blueprint>> Blueprints() const;
  // What its supervisors make better.
  virtual double ResourceCostMult() const { return 1; }
  virtual double BuildSpeedMult() const { return 1; }
  virtual double OrderValueMult() const { return 1; }
  /// Null when there is no list of orders at all.
  virtual const std::vector<std::shared_ptr<ConstructionOrder>>* Orders() const { return nullptr; }
  /// There is a place for it.
  virtual bool IsAvailable() const { return false; }
  /// And it is built.
  virtual bool IsOperating() const { return false; }
  ConstructionSite* Site() const { return site.Get(); }
  ConstructionSupervisor* Supervisor_Storage() const;  // of its storage, or null
  virtual double GetResourceAmount(ResourceType /*resource*/) const { return 0; }
  virtual double GetResourceCapacity(ResourceType /*resource*/) const { return 0; }
  /// All of that is in stock.
  bool HasEnoughResource(const std::vector<ResourceAmount>& amounts) const;
  /// Its forklifts can fall asleep.
  virtual bool IsForkliftSleepable() const { return false; }
  virtual void ResetTimeToTimbrexOrder() {}
  virtual void AutoRequestTimbrexOrder() {}
  virtual void AddResourceFromMainOrder(ResourceType /*resource*/, double /*amount*/) {}
  virtual void ChangeResourceAmount(ResourceType /*res*/, double /*change*/, bool /*allowOverCapacity*/) {}

  std::string Key() const override { return "ConstructionManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void OnBlueprintChanged(Blueprint& blueprint) { OnAnyBlueprintChanged(blueprint); }
};
