#include "tests/economy/Play.h"

#include <limits>
#include <utility>

#include "app/world/WorldStatistics.h"
#include "commerce/orders/OrderManager.h"
#include "model/idle/FactoryParameters.h"

Play::Play(std::uint64_t seed, double patience) : PlayedGame(seed, patience) { Note(); }

void Play::Tend(int seconds) {
  for (int i = 0; i < seconds; ++i) {
    PlaySecond();
    Note();
  }
}

void Play::Mind(int seconds) {
  yard->savings = std::numeric_limits<double>::infinity();
  for (int i = 0; i < seconds; ++i) {
    Pass();
    yard->Act();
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
  office.CollectAbsence();
  moments.resize(moments.size() + static_cast<std::size_t>(seconds) - 1, moments.back());
  Note();
}

double Play::WorthOfNewOrder() {
  const Order* order = main->OrderManager()->ActiveCustomerOrder();
  if (!order || order->guid == order_) return 0;
  order_ = order->guid;
  return double{order->TotalValue() / main->Parameters()->ProcessEarning()->Value()};
}

/// Nothing while medals are missing: gold does not bring it nearer then.
double Play::WorthOfNewMission(double gifts) {
  const int before = std::exchange(missions_, office.MissionsClaimed());
  if (missions_ == before) return 0;
  const auto* next = main->CanPrestige() ? main->NextPrestigeInfo() : nullptr;
  if (!next || main->Reputation() < next->reputationCost) return 0;
  return (gifts - moments.back().gifts) / double{next->cost};
}

void Play::Note() {
  const WorldStatistics& statistics = *main->Statistics();
  const double shown = main->Parameters()->ProcessEarning()->Value();
  const Order* order = main->OrderManager()->ActiveProcessingOrder();
  const bool isForWorkshop = order && order->IsForConstruction();
  const double made = GoldOf({Source::Goods, Source::Trees});
  const double gifts = GoldOf({Source::Chests, Source::Missions});
  moments.push_back({made + GoldOf({Source::Orders, Source::Absence}), made,
                     shown + (moments.empty() ? 0 : moments.back().shown),
                     statistics.GetCategoryValue(WorldStatistics::kTreeChopped),
                     statistics.GetCategoryValue(WorldStatistics::kSellPackageTransported),
                     statistics.GetCategoryValue(WorldStatistics::kConstructionShipped),
                     isForWorkshop ? moments.back().delivery + 1 : 0, waited, WorthOfNewOrder(), gifts,
                     Sum(ledger->Gold()) - double{main->Gold()}, WorthOfNewMission(gifts),
                     main->PrestigeIndex() + 1});
}
