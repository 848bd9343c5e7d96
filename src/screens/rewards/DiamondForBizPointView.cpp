#include "screens/rewards/DiamondForBizPointView.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CommonUI.h"

DESCRIBE(DiamondForBizPointView) {}

void DiamondForBizPointView::OnSpent() {
  constexpr int kStars = 10;
  constexpr float kBurst = 250;
  World()->AddBizPoint(Bonus());
  if (CommonUI* ui = CommonUI::Current()) {
    ui->SpawnFlyingBizPoint(Bonus(), kStars, Owner().Position(), kBurst, false, true);
  }
}
