#include "tests/economy/Play.h"

#include <limits>

#include "app/world/WorldStatistics.h"
#include "commerce/orders/OrderManager.h"
#include "model/idle/FactoryParameters.h"

namespace {

constexpr double kLatestPayback = 6 * 3600;

}  // namespace

Play::Play(std::uint64_t seed) : PlayedGame(seed, kLatestPayback) { Note(); }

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

double Play::GoldOf(std::initializer_list<Source> sources) const {
  double gold = 0;
  for (const Source source : sources) gold += ledger->Gold()[static_cast<std::size_t>(source)];
  return gold;
}

void Play::Note() {
  const WorldStatistics& statistics = *main->Statistics();
  const double promised = main->Parameters()->ProcessEarning()->Value();
  const Order* order = main->OrderManager()->ActiveProcessingOrder();
  const bool isForWorkshop = order && order->IsForConstruction();
  const double made = GoldOf({Source::Goods, Source::Trees});
  moments.push_back({made + GoldOf({Source::Orders, Source::Absence}), made,
                     promised + (moments.empty() ? 0 : moments.back().promised),
                     statistics.GetCategoryValue(WorldStatistics::kTreeChopped),
                     statistics.GetCategoryValue(WorldStatistics::kSellPackageTransported),
                     statistics.GetCategoryValue(WorldStatistics::kConstructionShipped),
                     isForWorkshop ? moments.back().delivery + 1 : 0, waited, main->PrestigeIndex() + 1});
}
