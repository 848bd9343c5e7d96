#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "screens/common/YardHud.h"
#include "tests/app/world/TestUniverse.h"

TEST(YardHud, CountsItsMinuteAnewInEachWorld) {
  TestUniverse game;
  auto* text = game.Spawn<engine::Text>();
  auto* income = text->Owner().Add<BigTextSetter>();
  income->SetFormat("{0} a minute");
  auto* hud = game.Spawn<YardHud>([&](YardHud& one) {
    one.world = game.Spawn<WorldDataProvider>();
    one.income = income;
  });
  game.Start();
  game.Run(3);
  EXPECT_EQ(hud->world->World(), game.main);
  EXPECT_TRUE(hud->IsMainWorld());
  EXPECT_FALSE(text->Owner().IsActive()) << "nothing has come in yet";
  for (int i = 0; i < 2; ++i) {
    game.main->AddGold(15);
    game.Run(1.1);
  }
  EXPECT_TRUE(text->Owner().IsActive());
  EXPECT_EQ(text->GetText(), "120 a minute");
  game.main->AddGold(5000);  // for an absence
  game.Run(1.1);
  EXPECT_EQ(text->GetText(), "120 a minute");
  game.Run(61);
  EXPECT_EQ(text->GetText(), "0 a minute");
  game.main->AddGold(30);

  game.universe->Activate(*game.event);
  for (int i = 0; i < 100 && game.universe->Current() != game.event; ++i) game.Step(0.1f);
  EXPECT_EQ(hud->world->World(), game.event);
  EXPECT_FALSE(hud->IsMainWorld());
  game.Run(3);
  EXPECT_FALSE(text->Owner().IsActive());
}
