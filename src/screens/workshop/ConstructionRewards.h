#pragma once
#include "workshop/ConstructionOrder.h"

namespace engine {
class SceneObject;
}

/// What an order has paid flies from there to its counters.
void FlyRewards(const ConstructionOrder::Rewards& rewards, const engine::SceneObject& from);
