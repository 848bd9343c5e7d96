#include "services/ads/Mediation.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "utility/runtime/Logger.h"

using Corvane::Idle::Universe;

bool Mediation::AdFree() {
  const Corvane::Idle::World* world = Universe::CurrentWorld();
  return world && world->AdFree();
}

bool Mediation::HasTickets() {
  const Universe* universe = Universe::Instance();
  return universe && universe->Tickets() > 0;
}

void Mediation::ShowRewardedVideo(RewardType type, const engine::Callback<>& onRewarded,
                                  const engine::Callback<>& onDismissed) {
  Universe* universe = Universe::Instance();
  const std::int64_t tickets = universe ? universe->Tickets() : 0;
  if (AdFree() || tickets > 0) {
    Logger::Log<Mediation>("AdFree: {0}. Tickets: {1}", AdFree(), tickets);
    if (!AdFree()) universe->SpendTickets(1);
    onRewarded();
  } else {
    Logger::Error<Mediation>("No rewarded available: {0}", engine::EnumName(type));
  }
  onDismissed();
}

void Mediation::ShowRewardedVideoIfAvailable(RewardType type, const engine::Callback<>& onRewarded,
                                             const engine::Callback<>& onDismissed,
                                             const engine::Callback<>& onNoAds) {
  if (IsRewardedAvailable()) {
    ShowRewardedVideo(type, onRewarded, onDismissed);
  } else {
    onNoAds();
  }
}
