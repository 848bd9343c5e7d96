#include <gtest/gtest.h>

#include <algorithm>

#include "app/world/NotificationHelper.h"
#include "app/world/Notifications.h"
#include "engine/platform/DesktopNotice.h"
#include "factory/machines/MachineData.h"
#include "model/idle/FactoryParameters.h"
#include "tests/content/TestGame.h"

TEST(Reminders, SayWhenTheNextMachineCanBePaidFor) {
  TestGame game;
  std::vector<std::string> notices;
  engine::SetNoticeShower([&notices](const std::string&, const std::string& text) {
    notices.push_back(text);
    return true;
  });
  SecuredDouble cost = 1e300;
  for (MachineData* machine : WorldExtensions::GetMainMachines(*game.main)) {
    if (!machine->isUnlocked()) cost = std::min(cost, SecuredDouble(machine->unlockCost));
  }
  const SecuredDouble income = game.main->Parameters()->OfflineFormula()->Value();
  ASSERT_GT(income, 0);
  const struct {
    double missing, wait;
  } cases[] = {{600, 600}, {30, 120}};  // in seconds; for less than two minutes nobody is paid
  for (const auto& [missing, wait] : cases) {
    notices.clear();
    game.main->SetGold(cost - income * missing);
    NotificationHelper::ScheduleNotifications();
    for (const double seconds : {wait - 10, 20.0}) {
      EXPECT_TRUE(notices.empty());
      game.clock.Advance(seconds);
      NotificationAndroid::ShowDue();
    }
    EXPECT_EQ(notices.size(), 1u);
  }
  engine::SetNoticeShower({});
}
