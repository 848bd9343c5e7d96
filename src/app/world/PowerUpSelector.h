#pragma once
#include "app/world/PowerUpManager.h"
#include "ui/framework/PropertySelector.h"

namespace Corvane::Idle {

/// Chooses a power-up of the current world.
class PowerUpSelector : public PropertySelector<PowerUpManager, PowerUp> {
  DESCRIBED(PowerUpSelector, APropertySelector)

 public:
  PowerUp* Value() const override;
};

}  // namespace Corvane::Idle
