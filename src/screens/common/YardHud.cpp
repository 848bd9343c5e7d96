#include "screens/common/YardHud.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/reflect/Describe.h"

using Corvane::Idle::Universe;

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::OnStart() { StartRoutine(Show()); }

engine::Routine YardHud::Show() {
  co_await engine::Until([] { return Universe::Instance() && Universe::Instance()->Current(); });
  world->ResetWorld();
  StartRoutine(CountIncome());
}

engine::Routine YardHud::CountIncome() {
  constexpr std::size_t kMinute = 60;
  constexpr std::size_t kLeast = 15;  // over fewer seconds, the first sales would look like a fortune
  for (;;) {
    earned_.push_back(Universe::CurrentWorld()->Statistics()->TotalCashEarned());
    if (earned_.size() > kMinute + 1) earned_.pop_front();
    const auto seconds = static_cast<double>(std::max(earned_.size() - 1, kLeast));
    income->SetData((SecuredDouble(earned_.back() - earned_.front()) * (kMinute / seconds)).ToString());
    co_await engine::Seconds(1);
  }
}
