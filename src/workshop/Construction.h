#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "model/values/SecuredDouble.h"
#include "utility/runtime/IUpdatee.h"
#include "workshop/ConstructionPart.h"

class Blueprint;
class ConstructionManager;
class ConstructionOrder;
class WorldStatistics;
namespace Corvane::Idle {
class World;
}

/// A building that is made, part by part, also while the game is closed.
class Construction : public engine::Object, public Corvane::IDataPersistent, public ElbrinExtra::IUpdatee {
 public:
  static constexpr double VideoSkip = 300;  // seconds that a video saves

  bool IsStarted = false, IsCompleted = false, IsShipped = false;
  std::string LastestOrderID;                       // of the order that it was last built for
  std::shared_ptr<ConstructionOrder> ShippedOrder;  // which has ended with it

  engine::Event<Construction&, ConstructionPart&> OnAPartStateChanged;
  engine::Event<Construction&, ConstructionPart&, float> OnAPartProgressChanged;
  engine::Event<Construction&> OnStarted, OnCompleted, OnShipped, OnAnyStateChanged;

  ConstructionManager* Manager() const { return manager_; }
  ::Blueprint* Blueprint() const { return blueprint_.Get(); }
  const std::vector<std::shared_ptr<ConstructionPart>>& Parts() const { return parts_; }
  /// Null without one.
  const std::shared_ptr<ConstructionOrder>& Order() const { return order_; }
  void SetOrder(std::shared_ptr<ConstructionOrder> order);

  void Setup(ConstructionManager& manager, ::Blueprint& blueprint);
  void SetupParts();
  /// It has left the workshop: it reads as dead, but whoever still holds it can read it.
  void TearDown();

  // ---- building
  bool CanAfford(const ConstructionPart& part) const;
  /// Pays for as many parts as the stock covers, in their order, and queues them.
  void BuildAffordableParts();
  void TryStart();
  void TryStartNext();
  void TryComplete();
  void TryAutoComplete() { TryStartNext(); }
  void Ship();
  void ValidateAllParts();
  void AddTimeTravel(double seconds);
  void World_OnTimeTraveled(Corvane::Idle::World& world, SecuredDouble seconds);
  /// A video saves some time of this building, whatever is shown when it ends. `onEnded` comes in any case.
  void SkipByVideo(const engine::Callback<>& onEnded);

  // ---- how far it is
  double BuildDurationMult() const;
  bool IsAnyPartBuilding() const;
  double GetTotalCost(ResourceType resource) const;
  double GetTotalPaid(ResourceType resource) const;
  double GetTotalDuration() const;  // seconds
  double GetTotalRemainingTime(bool workingPartsOnly) const;
  // Of 1, by the time that parts take.
  float GetCompletedProgress() const;
  float GetBuildingProgress() const;
  float GetProgressSum(const std::function<bool(const ConstructionPart&)>& predicate) const;

  /// With the name of its blueprint.
  std::string ToString() const override;
  void DoUpdate(float dt, ElbrinExtra::UpdateType updateType, bool realtime) override;
  /// Makes up for the time in which the game was closed.
  void ProcessOnLoaded();
  std::string Key() const override { return "Construction"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  WorldStatistics* Statistics() const;
  void OnPartStateChanged(ConstructionPart& part);
  void OnPartProgressChanged(ConstructionPart& part, float progress);
  void UpdateBuildingParts();

  ConstructionManager* manager_ = nullptr;  // an asset, which lives longer
  engine::Ref<::Blueprint> blueprint_;
  std::vector<std::shared_ptr<ConstructionPart>> parts_;
  std::shared_ptr<ConstructionOrder> order_;
};
