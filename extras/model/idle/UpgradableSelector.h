#pragma once
#include "model/idle/Upgradable.h"
#include "model/idle/UpgradableManager.h"
#include "ui/framework/PropertySelector.h"

namespace Corvane::Idle {

/// Would choose an upgradable of the manager, which offers none.
class UpgradableSelector : public PropertySelector<UpgradableManager, Upgradable> {
  DESCRIBED(UpgradableSelector, APropertySelector)

 public:
  Upgradable* Value() const override { return nullptr; }
};

}  // namespace Corvane::Idle
