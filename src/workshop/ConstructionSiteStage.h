#pragma once
#include <string>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/AWorldManager.h"
#include "model/values/ResourceAmount.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/IValueTrigger.h"

class ConstructionManager;
class ConstructionSite;
class ICondition;
class ScriptableCondition;
namespace engine {
class Sprite;
}

/// A part of the workshop's house: it is paid, takes its time, and is complete once the player has seen it.
class ConstructionSiteStage : public AWorldManager, public IValueTrigger {
  DESCRIBED(ConstructionSiteStage, AWorldManager, IValueTrigger)

 public:
  static constexpr double VideoSkip = 900;  // seconds that a video saves

  // ---- authored
  std::string id;
  std::int32_t stageIndex = 0;  // for those who study how the game is played
  // Any of them. Without a list it can be built at once; with an empty one, never.
  std::optional<std::vector<engine::Ref<ScriptableCondition>>> availableConditions_OR;
  SecuredDouble buildDuration;  // seconds
  std::vector<ResourceAmount> buildCosts;
  engine::Ref<engine::Sprite> icon;
  AssetSelector iconSelector;
  bool convertToCant = false;  // screens count cants, of four Timbrex each

  // ---- state
  std::int32_t Index = 0;  // among the stages, from 0
  bool IsStarted = false, IsBuildDone = false, IsCompleted = false, ManuallyAvailable = false;
  SecuredDouble StartBuildTime;   // of the device's clock, in UTC
  SecuredDouble BoosterDuration;  // seconds that were skipped

  engine::Event<> OnAvailableChanged, OnStatusChanged, OnProgressChanged, OnComplete, OnBuild;

  const std::string& ID() const { return id; }
  engine::Sprite* Icon() const;
  ConstructionSite* Site() const { return site_; }
  void SetSite(ConstructionSite* site) { site_ = site; }
  ConstructionManager* Manager() const;
  std::int32_t Number() const { return Index + 1; }

  bool IsBuilding() const { return IsStarted && !IsCompleted; }
  bool IsCurrent() const;
  bool IsAvailable() const;
  double RequiredTimbrexs() const;
  double CurrentTimbrexs() const;
  /// All of its Timbrex is there.
  bool CanBuild() const { return CurrentTimbrexs() >= RequiredTimbrexs(); }
  /// All that it costs is there.
  bool IsAffordable() const;
  // In seconds.
  SecuredDouble BuiltTime() const;
  SecuredDouble RemainingTime() const;
  float Progress() const;

  /// Takes its Timbrex. Whoever calls it makes sure that there is enough.
  void Build();
  /// Builds or completes it. False when it has, true when there was nothing to do.
  bool OnClick();
  void ForceComplete();
  bool CheckBuildDone();
  void AddTimeTravel(double seconds);
  void World_OnTimeTraveled(Corvane::Idle::World& world, SecuredDouble duration);
  /// A video saves some time of this stage, whatever is shown when it ends. `onEnded` comes in any case.
  void SkipByVideo(const engine::Callback<>& onEnded);
  void SetManuallyAvailable(bool available);

  // ---- for developers
  void ForceResetAll();
  void TestForceComplete();

  std::string Key() const override { return "ConstructionSiteStage" + id; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  /// What conditions can wait for.
  std::vector<std::string> CategoryNames() const override { return {"IsCompleted"}; }
  double GetCategoryValue(int category) const override { return category == 0 && IsCompleted; }
  std::string GetDescription(int category, double value) const override;
  std::pair<bool, std::string> Validate(int category, double value) const override;

 private:
  void Reset();
  void Announce() { ValueChanged(0, GetCategoryValue(0)); }
  void TellStatus();
  void TellAvailability();
  void OnConditionChanged(ICondition& /*condition*/) { TellAvailability(); }
  void OnResourceChanged(ResourceType /*resource*/, double /*amount*/) { OnStatusChanged(); }

  ConstructionSite* site_ = nullptr;  // an asset, which lives as long as this one
};
