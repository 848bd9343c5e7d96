#include "screens/common/YardHud.h"

#include <algorithm>
#include <utility>

#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/platform/Preferences.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "model/idle/FactoryParameters.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::AfterWorldSwitch() {
  world->SetWorld(World());
  if (World()) {
    earned_ = Earned();
    factory_ = World()->PrestigeIndex();
  }
  seconds_.clear();
  income->Owner().SetActive(false);  // until there is any
}

/// Whatever else has brought gold was a gift.
double YardHud::Earned() const { return World()->Statistics()->TotalCashEarned() - World()->GivenGold(); }

engine::Routine YardHud::CountIncome() {
  for (;;) {
    if (World() && !World()->IsPrestiging()) ShowIncome();  // which still has its old machines
    co_await engine::Seconds(1);
  }
}

/// A second counts more and more at first, and less and less before it is forgotten: no order makes the
/// figure jump.
double YardHud::Weight(std::size_t secondsAgo) {
  constexpr double kRise = 15, kFall = 45;  // in all a minute
  const auto ago = static_cast<double>(secondsAgo);
  return std::min({(ago + 0.5) / kRise, 1.0, (kSeconds - ago - 0.5) / kFall});
}

void YardHud::ShowIncome() {
  constexpr double kMinute = 60;
  engine::Preferences& memory = engine::Preferences::Current();
  const std::string key = engine::Format("IncomeOfMinute{0}", World()->Index());
  const bool isNewFactory = std::exchange(factory_, World()->PrestigeIndex()) != World()->PrestigeIndex();
  if (isNewFactory || !(Earned() > 0)) {  // or a new event
    earned_ = Earned();
    seconds_.clear();
    memory.Remove(key);
  }
  if (seconds_.empty()) {  // as it was the last time, or as the yard earns by itself
    const double alone = World()->Parameters()->OfflineFormula()->Value() * kMinute;
    seconds_.assign(kSeconds, memory.GetFloat(key, static_cast<float>(alone)) / kMinute);
  }
  const double before = std::exchange(earned_, Earned());
  seconds_.push_front(earned_ - before);
  seconds_.pop_back();
  double sum = 0;
  for (std::size_t ago = 0; ago < seconds_.size(); ++ago) sum += seconds_[ago] * Weight(ago);
  memory.SetFloat(key, static_cast<float>(sum));
  income->SetData(SecuredDouble(sum).ToString());
  if (sum > 0) income->Owner().SetActive(true);
}
