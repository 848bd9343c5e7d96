#include <gtest/gtest.h>

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineUnlocker.h"
#include "progression/missions/MissionManager.h"
#include "screens/progress/MissionListView.h"
#include "screens/progress/MissionView.h"
#include "tests/screens/ScreenYard.h"

using engine::SceneObject;

namespace {

struct Missions : testing::Test {
  ScreenYard yard;
  MissionManager& missions = *yard.main->MissionManager();

  static void Press(const SceneObject& shown, const char* button) {
    const SceneObject* object = shown.Find(button);
    if (object->IsActive()) object->Get<engine::Button>()->OnPointerClick({});
  }
  std::string Badge() {
    const SceneObject& dot = *yard.Open({"ui/yard-hud"})->Find("Around/Left/Aside/Business/Missions/Dot");
    return dot.IsActive() ? dot.Find("Count")->Get<engine::Text>()->GetText() : "";
  }
};

}  // namespace

TEST_F(Missions, PayOnceAndMakeRoomForTheNext) {
  EXPECT_EQ(Badge(), "");
  yard.BuyEverything();
  yard.Step(0.05f);
  EXPECT_NE(Badge(), "");
  const auto& list = *yard.Open({"screens/progress/missions"})->GetInChildren<MissionListView>();
  const auto first = missions.Missions().front();
  ASSERT_TRUE(first->IsCompleted());
  const SecuredDouble before = yard.main->Gold();
  const SceneObject& row = list.Views().front()->Owner();

  yard.universe->SetTickets(3);
  const SecuredDouble diamonds = yard.main->Diamond();
  for (int i = 0; i < 2; ++i) Press(row, "Done/Take/Extra");
  EXPECT_EQ(yard.main->Diamond() - diamonds, 5);
  EXPECT_EQ(yard.universe->Tickets(), 2);

  Press(row, "Done/Take/Collect");
  EXPECT_GT(yard.main->Gold(), before);
  EXPECT_EQ(first->Plan()->FinishedCount(), 1);
  ASSERT_EQ(missions.Missions().size(), 3u);
  for (std::size_t i = 0; i < 3; ++i) {
    EXPECT_EQ(list.Views()[i]->Data()->Mission(), missions.Missions()[i]);
  }
}
