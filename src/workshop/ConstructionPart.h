#pragma once
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "model/values/ResourceAmount.h"
#include "model/values/SecuredDouble.h"
#include "services/persistence/IDataPersistent.h"

class Construction;
struct ConstructionPartConfig;

/// A part of a building: paid, then queued, and built once those before it are.
class ConstructionPart : public engine::Object, public Corvane::IDataPersistent {
 public:
  ConstructionPart(::Construction& construction, const ConstructionPartConfig& config);

  std::int32_t Index = 0;  // among the parts, from 0
  bool HasPaid = false, HasQueued = false, HasStarted = false, HasCompleted = false;
  double QueueTime = 0, StartTime = 0;     // trusted seconds
  double TimeTraveled = 0, BuiltTime = 0;  // seconds

  engine::Event<ConstructionPart&> OnStateChanged;
  engine::Event<ConstructionPart&, float> OnProgressChanged;

  /// It is read only while its building is there.
  ::Construction* Construction() const { return construction_.Get(); }
  const ConstructionPartConfig* Config() const { return config_; }
  const std::string& ID() const;

  // ---- how far it is. Times are in seconds.
  static double CurrentTime();  // trusted
  double RawBuildDuration() const;
  double BuildDuration() const;
  double FinalBuiltTime() const { return BuiltTime + TimeTraveled; }
  float Progress() const;
  bool HasProgressed() const { return Progress() >= 1; }
  bool IsBuilding() const { return HasStarted && !HasCompleted && !HasProgressed(); }
  bool IsUntouched() const;
  double RemainingTime() const;
  double CompleteTime() const;  // trusted seconds; -1 before it has started
  float ProgressShare() const;  // of the whole building

  // ---- what it costs
  double GetCost(ResourceType resource) const;
  std::vector<ResourceAmount> GetCosts() const;
  bool IsAffordableBy(const std::vector<ResourceAmount>& resources) const;
  /// Diamonds that finish it at once.
  SecuredDouble GetCurrentDiamondToComplete() const;

  // ---- building
  void Pay();
  void Queue();
  void Start();
  void SetQueueTime(double time) { QueueTime = time; }
  void SetStartTime(double time) { StartTime = time; }
  void SetBuiltTime(double seconds) { SetTime(BuiltTime, seconds); }
  void SetTimeTravel(double seconds) { SetTime(TimeTraveled, seconds); }
  void AddTimeTravel(double seconds) { SetTimeTravel(TimeTraveled + seconds); }
  void AutoUpdateProgress();
  void Complete();

  std::string Key() const override { return "ConstructionPart"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void SetTime(double& time, double seconds);
  /// Logs it when `flag` was set before.
  bool Once(bool& flag, const char* done);

  engine::Ref<::Construction> construction_;
  const ConstructionPartConfig* config_;  // of the blueprint
};
