#pragma once

namespace Corvane::Idle {
class Upgradable;
class World;
}  // namespace Corvane::Idle

/// What stars buy for the order book.
namespace BetterOrders {

/// The cheapest, once no manager awaits the stars, who would bring more. Arrows lead to it. Null while the
/// player can pay for none.
const Corvane::Idle::Upgradable* FindBest(const Corvane::Idle::World& world);

}  // namespace BetterOrders
