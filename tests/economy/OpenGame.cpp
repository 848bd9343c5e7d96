#include "tests/economy/OpenGame.h"

#include "app/view/FXController.h"
#include "app/world/AutoSaver.h"
#include "app/world/LifecycleHelper.h"
#include "app/world/UniverseController.h"
#include "engine/base/Random.h"

namespace {

constexpr float kFrame = 0.05f;  // shorter ones bring the same

}  // namespace

OpenGame::OpenGame(std::uint64_t seed, const TestSave* save) : TestGame(save) {
  engine::Random::Shared() = engine::Random(seed);
  Spawn<FXController>();
  Spawn<UniverseController>();
  Spawn<AutoSaver>()->SetEnabled(false);  // without one, each purchase looks for it in the whole yard
  Step(kFrame);
}

void OpenGame::Pass() {
  Run(1, kFrame);
  log.clear();
  levels.clear();
}

void OpenGame::StayAway(int seconds) {
  LifecycleHelper::OnPaused();
  clock.Advance(seconds);
  LifecycleHelper::OnResumed();
}
