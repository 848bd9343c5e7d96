#pragma once
#include <string>
#include <utility>
#include <vector>

#include "model/idle/AUpgradedManager.h"
#include "model/idle/IDMeta.h"
#include "model/idle/Upgradable.h"

namespace Corvane::Idle {

/// The upgradables that belong to a world as a whole. A prestige leaves them as they are.
class UpgradableManager : public AUpgradedManager, public IDMeta {
  DESCRIBED(UpgradableManager, AUpgradedManager)

 public:
  std::string id;
  engine::Ref<Upgradable> moneyUpgrader;

  Upgradable* MoneyUpgrader() const { return moneyUpgrader.Get(); }
  std::vector<Upgradable*> Upgradables() const override { return {&*moneyUpgrader}; }
  Idle::Parameters* ParameterSet() const override { return nullptr; }
  std::string Key() const override { return id; }
  std::vector<std::pair<std::string, engine::Object*>> Meta() const override;

  void Wakeup(Idle::World* world) override;
  void Shutdown() override {}
  void Prestige() override {}
};

}  // namespace Corvane::Idle
