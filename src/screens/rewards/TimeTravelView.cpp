#include "screens/rewards/TimeTravelView.h"

#include <cmath>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "screens/common/CommonUI.h"
#include "ui/framework/T.h"

DESCRIBE(TimeTravelView) { type.Property<&TimeTravelView::Length>("Length"); }

std::string TimeTravelView::Length() const {
  constexpr double kHour = 3600;
  return Data() ? engine::Format("{0:0.#} {1}", Data()->bonus / kHour, T::Say("Time/h")) : "";
}

void TimeTravelView::Listen(bool listen) {
  AShopItemView::Listen(listen);
  if (listen && Data()) bonus_ = std::nearbyint(double{World()->GetTimeTravelValue(Data()->bonus)});
}

void TimeTravelView::OnSpent() {
  constexpr int kCoins = 10;
  constexpr float kBurst = 250;
  World()->AddGold(Bonus());
  if (CommonUI* ui = CommonUI::Current()) {
    ui->SpawnFlyingCash(Bonus(), kCoins, Owner().Position(), kBurst, false, true);
  }
  World()->ReceiveTimeTravelBoost(Data()->bonus);
}
