#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "ui/framework/IValueTrigger.h"

class AVehicle;
class TutorialManager;
namespace Corvane::Idle {
class World;
}

/// Who sleeps in the yard that is shown, for the conditions of the tutorial.
class TutorialPlayingValues : public engine::Asset, public IValueTrigger, public Corvane::IRedata {
  DESCRIBED(TutorialPlayingValues, engine::Asset, IValueTrigger)

 public:
  enum Category { kVehicleSleeping, kForestTruckSleeping, kSellingForkliftSleeping, kIsChinaIOS };

  Corvane::Idle::World* World() const { return world_; }
  void SetWorld(Corvane::Idle::World* world);
  bool ForestTruckSleeping() const { return forestTruckSleeping_; }
  bool SellingForkliftSleeping() const { return sellingForkliftSleeping_; }
  bool IsChinaIOS() const { return false; }
  static TutorialManager* TutManager();
  void CheckSleeping();
  void TriggerAll();

  void Wakeup();
  void Begin();
  void Shutdown();
  void BeforeRedata() override {}
  void RedataReset() override { forestTruckSleeping_ = sellingForkliftSleeping_ = false; }
  void AfterRedata() override { CheckSleeping(); }

  std::vector<std::string> CategoryNames() const override {
    return {"VehicleSleeping", "ForestTruckSleeping", "SellingForkliftSleeping", "IsChinaIOS"};
  }
  double GetCategoryValue(int category) const override;

 private:
  void OnWorldSwitched();
  void OnASleepingChanged(AVehicle&) { CheckSleeping(); }

  Corvane::Idle::World* world_ = nullptr;  // an asset, which lives as long as this one
  bool forestTruckSleeping_ = false, sellingForkliftSleeping_ = false;
};
