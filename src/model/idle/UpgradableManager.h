#pragma once
#include <string>
#include <utility>
#include <vector>

#include "app/world/LifeCycle.h"
#include "engine/content/Asset.h"
#include "services/persistence/IDataPersistent.h"

namespace Corvane::Idle {

class Upgradable;

/// The upgradables that belong to a world as a whole.
class UpgradableManager : public engine::Asset, public IAppLifeCycle {
  DESCRIBED(UpgradableManager, engine::Asset)

 public:
  std::string id;
  engine::Ref<Upgradable> moneyUpgrader;

  Upgradable* MoneyUpgrader() const { return moneyUpgrader.Get(); }
  std::vector<Upgradable*> Upgradables() const { return {moneyUpgrader.Get()}; }
  Idle::World* World() const { return world_; }
  std::string Key() const override { return id; }
  /// Identities and what they name, for a developer's lists.
  std::vector<std::pair<std::string, engine::Object*>> Meta() const;

  void Wakeup(Idle::World* world) override;
  void Begin() override;
  void Shutdown() override {}
  void Prestige() override {}
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

 private:
  Idle::World* world_ = nullptr;  // an asset, which lives as long as this one
};

}  // namespace Corvane::Idle
