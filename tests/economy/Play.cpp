#include "tests/economy/Play.h"

#include "app/view/FXController.h"
#include "app/world/LifecycleHelper.h"
#include "app/world/OfflineResult.h"
#include "app/world/UniverseController.h"
#include "app/world/WorldStatistics.h"
#include "app/world/WorldVisual.h"
#include "commerce/orders/OrderManager.h"
#include "engine/base/Random.h"
#include "model/idle/FactoryParameters.h"
#include "outdoor/AVehicleGroup.h"

namespace {

constexpr float kFrame = 0.05f;  // shorter ones bring the same

}  // namespace

Play::Play(std::uint64_t seed) {
  engine::Random::Shared() = engine::Random(seed);
  Spawn<FXController>();
  Spawn<UniverseController>();
  Step(kFrame);
  Note();
}

void Play::Tend(int seconds) {
  for (int i = 0; i < seconds; ++i) {
    Pass();
    player.Act();
    Note();
  }
}

void Play::Leave(int seconds) {
  for (int i = 0; i < seconds; ++i) {
    Pass();
    Note();
  }
}

void Play::Close(int seconds) {
  LifecycleHelper::OnPaused();
  clock.Advance(seconds);
  LifecycleHelper::OnResumed();
  if (const auto absence = main->GetOfflineResult()) main->PayAbsence(*absence);
  moments.resize(moments.size() + static_cast<std::size_t>(seconds) - 1, moments.back());
  Note();
}

/// Somebody wakes the drivers even while nobody plays.
void Play::Pass() {
  Run(1, kFrame);
  for (const auto& group : WorldVisual::Active()->VehicleGroups()) group->OnUserTriggerMove();
  log.clear();
  levels.clear();
}

void Play::Note() {
  const WorldStatistics& statistics = *main->Statistics();
  const double promised = main->Parameters()->ProcessEarning()->Value();
  const Order* order = main->OrderManager()->ActiveProcessingOrder();
  const bool isForWorkshop = order && order->IsForConstruction();
  moments.push_back({player.Earned(), promised + (moments.empty() ? 0 : moments.back().promised),
                     statistics.GetCategoryValue(WorldStatistics::kTreeChopped),
                     statistics.GetCategoryValue(WorldStatistics::kSellPackageTransported),
                     statistics.GetCategoryValue(WorldStatistics::kConstructionShipped),
                     isForWorkshop ? moments.back().delivery + 1 : 0, player.Waited()});
}
