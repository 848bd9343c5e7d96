#include "screens/common/YardHud.h"

#include "app/world/WoodFlow.h"
#include "engine/reflect/Describe.h"
#include "model/values/SecuredDouble.h"

DESCRIBE(YardHud) {
  type.Field<&YardHud::world>("world");
  type.Field<&YardHud::income>("income");
}

void YardHud::AfterWorldSwitch() {
  world->SetWorld(World());
  ShowIncome();
}

engine::Routine YardHud::FollowIncome() {
  for (;;) {
    ShowIncome();
    co_await engine::Seconds(1);
  }
}

void YardHud::ShowIncome() {
  constexpr double kMinute = 60;
  const SecuredDouble sum = World() ? WoodFlow::Income(*World()) * kMinute : 0;
  income->SetData(sum.ToString());
  income->Owner().SetActive(sum > 0);
}
