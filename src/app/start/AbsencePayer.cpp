#include "app/start/AbsencePayer.h"

#include <cmath>

#include "app/world/OfflineResult.h"
#include "app/world/ResourceProxy.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

using Corvane::Idle::Universe;

DESCRIBE(AbsencePayer) {}

std::shared_ptr<OfflineResult> AbsencePayer::PayAbsence() {
  Corvane::Idle::World* world = Universe::CurrentWorld();
  auto absence = world ? world->GetOfflineResult() : nullptr;
  if (!absence || absence->bonus < 1) return nullptr;
  world->AddGold(std::ceil(absence->bonus));
  world->UpdateLastActiveTime();
  return absence;
}

/// It also comes with the first world, in the moment in which that begins: who closes the game right after it
/// has been paid.
void AbsencePayer::OnEnable() {
  ResourceProxy::Instance()->Universe()->OnWorldSwitched.Set<&AbsencePayer::Pay>(this);
}

void AbsencePayer::OnPause(bool paused) {
  if (!paused) Pay();
}
