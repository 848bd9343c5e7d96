#include "screens/common/YardHud.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/reflect/Describe.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::AfterWorldSwitch() {
  world->SetWorld(World());
  earned_.clear();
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
  constexpr std::size_t kLeast = 15;  // over fewer seconds, the first sales would look like a fortune
  earned_.push_back(World()->Statistics()->TotalCashEarned());
  if (earned_.size() > kMinute + 1) earned_.pop_front();
  double sum = earned_.back() - earned_.front(), most = 0;
  for (std::size_t i = 1; i < earned_.size(); ++i) most = std::max(most, earned_[i] - earned_[i - 1]);
  if (most > sum - most) sum -= most;  // more than all else of the minute in one second: a gift
  const auto seconds = static_cast<double>(std::max(earned_.size() - 1, kLeast));
  income->SetData((SecuredDouble(sum) * (kMinute / seconds)).ToString());
  if (sum > 0) income->Owner().SetActive(true);
}
