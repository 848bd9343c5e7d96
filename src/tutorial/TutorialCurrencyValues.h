#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "ui/framework/IValueTrigger.h"

class MachineData;
namespace Corvane::Idle {
class World;
}  // namespace Corvane::Idle

/// What the player of the current world can pay for, for the conditions of the tutorial.
class TutorialCurrencyValues : public engine::Asset, public IValueTrigger, public Corvane::IRedata {
  DESCRIBED(TutorialCurrencyValues, engine::Asset, IValueTrigger)

 public:
  enum Category {
    kGold,
    kDiamond,
    kBiz,
    kUpgradeDebarker1,
    kUpgradeAnyBiz,
    kCanPrestige,
    kCanting1,  // one of the next two
    kCanting1_Debarker1Lvl25,
    kCanting1_Gold,
    kReputation
  };

  Corvane::Idle::World* World() const { return world_; }
  MachineData* Debarker1() const { return debarker1_; }
  void SetWorld(Corvane::Idle::World* world);
  void TriggerAll();

  void Wakeup();
  void Begin();
  void Shutdown();
  void BeforeRedata() override {}
  void RedataReset() override {}
  void AfterRedata() override { TriggerAll(); }

  std::vector<std::string> CategoryNames() const override;
  double GetCategoryValue(int category) const override;

 private:
  MachineData* Canting1() const;
  void Trigger(std::initializer_list<int> categories);
  void OnWorldSwitched();
  void OnWorldChanged(Corvane::Idle::World& world, std::int32_t currency);
  void OnDebarkerUpgraded();

  Corvane::Idle::World* world_ = nullptr;  // assets, which live as long as this one
  MachineData* debarker1_ = nullptr;
};
