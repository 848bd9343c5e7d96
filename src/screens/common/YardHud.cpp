#include "screens/common/YardHud.h"

#include <numeric>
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
    if (World()) ShowIncome();
    co_await engine::Seconds(1);
  }
}

void YardHud::ShowIncome() {
  constexpr std::size_t kMinute = 60;
  engine::Preferences& memory = engine::Preferences::Current();
  const std::string key = engine::Format("IncomeOfMinute{0}", World()->Index());
  const bool isNewFactory = std::exchange(factory_, World()->PrestigeIndex()) != World()->PrestigeIndex();
  if (isNewFactory || !(World()->Statistics()->TotalCashEarned() > 0)) {  // or a new event
    seconds_.clear();
    memory.Remove(key);
  }
  const double before = std::exchange(earned_, Earned());
  seconds_.push_back(earned_ - before);
  if (seconds_.size() > kMinute) seconds_.pop_front();
  // Until a minute has passed, the rest of it is as it was the last time, or as the yard earns by itself.
  const double alone = World()->Parameters()->OfflineFormula()->Value() * static_cast<double>(kMinute);
  const double last = memory.GetFloat(key, static_cast<float>(alone));
  const double rest = 1 - static_cast<double>(seconds_.size()) / kMinute;
  const double sum = std::accumulate(seconds_.begin(), seconds_.end(), last * rest);
  if (seconds_.size() == kMinute) memory.SetFloat(key, static_cast<float>(sum));
  income->SetData(SecuredDouble(sum).ToString());
  if (sum > 0) income->Owner().SetActive(true);
}
