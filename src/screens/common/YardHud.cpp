#include "screens/common/YardHud.h"

#include <numeric>
#include <utility>

#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/reflect/Describe.h"
#include "model/idle/FactoryParameters.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::AfterWorldSwitch() {
  world->SetWorld(World());
  if (World()) earned_ = World()->Statistics()->TotalCashEarned();
  seconds_.clear();
  income->Owner().SetActive(false);  // until there is any
}

engine::Routine YardHud::CountIncome() {
  for (;;) {
    if (World()) ShowIncome();
    co_await engine::Seconds(1);
  }
}

void YardHud::ShowIncome() {
  constexpr std::size_t kMinute = 60;
  constexpr double kMost = 30;  // seconds of full work that are sold in one; what brings more is a gift
  const FactoryParameters& factory = *World()->Parameters();
  if (std::exchange(factory_, World()->PrestigeIndex()) != World()->PrestigeIndex()) seconds_.clear();
  const double total = World()->Statistics()->TotalCashEarned(), full = factory.ProcessEarning()->Value();
  const double brought = total - std::exchange(earned_, total);
  seconds_.push_back(full > 0 && brought > kMost * full ? 0 : brought);
  if (seconds_.size() > kMinute) seconds_.pop_front();
  // Until a minute has passed, the rest of it is what the yard earns when it is left alone.
  const double expected = factory.OfflineFormula()->Value();
  const double sum = std::accumulate(seconds_.begin(), seconds_.end(),
                                     expected * static_cast<double>(kMinute - seconds_.size()));
  income->SetData(SecuredDouble(sum).ToString());
  if (sum > 0) income->Owner().SetActive(true);
}
