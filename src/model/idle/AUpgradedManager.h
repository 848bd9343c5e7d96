#pragma once
#include <vector>

#include "app/life/AWorldManager.h"

namespace Corvane::Idle {

class Parameters;
class Upgradable;

/// Something of a world that can be improved: its upgradables and its set of parameters live with it.
class AUpgradedManager : public AWorldManager {
  DESCRIBED(AUpgradedManager, AWorldManager)

 public:
  /// In the order in which everything reaches them.
  virtual std::vector<Upgradable*> Upgradables() const = 0;
  virtual Idle::Parameters* ParameterSet() const = 0;  // or null

  void Wakeup(Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

 protected:
  static std::vector<Upgradable*> WithoutNulls(std::vector<Upgradable*> upgradables);
};

}  // namespace Corvane::Idle

using Corvane::Idle::AUpgradedManager;
