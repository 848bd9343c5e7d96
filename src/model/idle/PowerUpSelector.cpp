#include "model/idle/PowerUpSelector.h"

#include "app/world/Universe.h"
#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(PowerUpSelector) {}

PowerUp* PowerUpSelector::Value() const {
  const Idle::World* world = Universe::Instance().Current();
  return world ? ValueIn(world->powerUpManager.Get()) : nullptr;
}

}  // namespace Corvane::Idle
