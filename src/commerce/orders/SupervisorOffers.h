#pragma once

class Supervisor;
namespace Corvane::Idle {
class World;
}

/// What the player can do for a supervisor now, with the cards and the money that he has. Every badge and
/// every arrow asks here.
namespace SupervisorOffers {

/// There is a next level, and all that it waits for has come.
bool IsNextLevelOpen(const Supervisor& supervisor);
/// The machine that he looks after is bought, or he needs none.
bool HasWork(const Supervisor& supervisor);
bool CanUnlock(const Supervisor& supervisor);
bool CanUpgrade(const Supervisor& supervisor);
/// Those who were there from the start don't count.
bool HasHired(const Corvane::Idle::World& world);
/// Stars bring more there than in better orders: nobody is hired yet, somebody can be hired or raised, or
/// only stars are missing for a machine's manager.
bool AnybodyAwaitsStars(const Corvane::Idle::World& world);
inline bool CanDoAny(const Supervisor& one) { return CanUnlock(one) || CanUpgrade(one); }
/// The player can hire or raise him. Nobody else for whom that goes brings more, and nobody twice as much who
/// costs little more than he has. Arrows lead to him.
bool IsBest(const Supervisor& supervisor);
/// That one, among those of the yard; null when there is none.
Supervisor* FindBest(const Corvane::Idle::World& world);

}  // namespace SupervisorOffers
