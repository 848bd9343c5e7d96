#include "screens/rewards/TimeTravelView.h"

#include <cmath>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CommonUI.h"
#include "ui/framework/Countdown.h"

DESCRIBE(TimeTravelView) { type.Property<&TimeTravelView::Length>("Length"); }

std::string TimeTravelView::Length() const { return Data() ? Corvane::Countdown::Hours(Data()->bonus) : ""; }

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
