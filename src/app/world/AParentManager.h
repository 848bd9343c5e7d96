#pragma once
#include <vector>

#include "app/life/AWorldManager.h"

namespace Corvane::Idle {

class Parameters;

/// A manager with others below it, which it leads through their lives. Each sees to their Wakeup itself.
class AParentManager : public AWorldManager {
  DESCRIBED(AParentManager, AWorldManager)

 public:
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;

 protected:
  /// In the order in which everything reaches them.
  virtual std::vector<AWorldManager*> Children() const = 0;
  /// Its own, which are on while it lives; or null.
  virtual Idle::Parameters* ParameterSet() const = 0;
};

}  // namespace Corvane::Idle

using Corvane::Idle::AParentManager;
