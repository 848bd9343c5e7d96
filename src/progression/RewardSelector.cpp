#include "progression/RewardSelector.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

DESCRIBE(RewardSelector) {}

AReward* RewardSelector::Value() const {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  return world ? ValueIn(world->RewardManager()) : nullptr;
}
