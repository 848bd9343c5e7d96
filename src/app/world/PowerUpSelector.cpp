#include "app/world/PowerUpSelector.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(PowerUpSelector) {}

PowerUp* PowerUpSelector::Value() const {
  const Universe* universe = Universe::Instance();
  const Idle::World* world = universe ? universe->Current() : nullptr;
  return world ? ValueIn(world->powerUpManager.Get()) : nullptr;
}

}  // namespace Corvane::Idle
