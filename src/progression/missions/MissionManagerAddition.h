#pragma once
#include <vector>

#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "engine/object/Event.h"

class MissionManager;
class Supervisor;
namespace Corvane::Idle {
class Upgradable;
class World;
}  // namespace Corvane::Idle

/// Tells the missions of a world when any of its supervisors has risen.
class MissionManagerAddition : public engine::Asset, public Corvane::IRedata {
  DESCRIBED(MissionManagerAddition, engine::Asset)

 public:
  engine::Event<Corvane::Idle::World*> OnWorldSet;
  engine::Event<> OnSupervisorUpgraded;

  MissionManager* Manager() const { return manager_; }
  Corvane::Idle::World* World() const { return world_; }
  const std::vector<Supervisor*>& AllSupervisors() const { return supervisors_; }

  void Wakeup(MissionManager* manager);
  void Begin() {}
  void Shutdown() { SetWorld(nullptr); }
  void BeforeRedata() override {}
  void RedataReset() override {}
  void AfterRedata() override {}
  void SetWorld(Corvane::Idle::World* world);
  void Listen(bool add);

 private:
  void OnUpgraded(Corvane::Idle::Upgradable&) { OnSupervisorUpgraded(); }

  // All of them are assets.
  MissionManager* manager_ = nullptr;
  Corvane::Idle::World* world_ = nullptr;
  std::vector<Supervisor*> supervisors_;
};
