#pragma once
#include "app/life/Currency.h"
#include "model/values/SecuredDouble.h"

namespace engine {
class Component;
}

namespace Corvane {

namespace Idle {
class World;
}

/// Takes a price from what the world has, for a view that sells something. False when it cannot be paid here:
/// nothing is sold for reputation. The view has asked before whether there is enough.
bool Spend(const engine::Component& view, Idle::World& world, Idle::Currency currency, SecuredDouble price);

}  // namespace Corvane
