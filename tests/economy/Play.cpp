#include "tests/economy/Play.h"

#include "app/world/OfflineResult.h"
#include "app/world/WorldStatistics.h"
#include "commerce/orders/OrderManager.h"
#include "model/idle/FactoryParameters.h"

Play::Play(std::uint64_t seed) : OpenGame(seed) { Note(); }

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
  StayAway(seconds);
  if (const auto absence = main->GetOfflineResult()) main->PayAbsence(*absence);
  moments.resize(moments.size() + static_cast<std::size_t>(seconds) - 1, moments.back());
  Note();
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
