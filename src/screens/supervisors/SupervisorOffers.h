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
/// A machine's manager can begin or rise with the stars that the player has, or soon will have. There they
/// bring more than in better orders.
bool AnybodyAwaitsStars(const Corvane::Idle::World& world);
inline bool CanDoAny(const Supervisor& one) { return CanUnlock(one) || CanUpgrade(one); }
/// Nobody else for whom he can do something brings more. Arrows lead to him.
bool IsBest(const Supervisor& supervisor);
/// That one, among those of the yard; null when there is none.
Supervisor* FindBest(const Corvane::Idle::World& world);

}  // namespace SupervisorOffers
