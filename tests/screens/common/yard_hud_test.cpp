#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "model/idle/AbstractEvaluator.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/Parameter.h"
#include "screens/common/YardHud.h"
#include "tests/app/world/TestUniverse.h"

using Corvane::Idle::AbstractEvaluator;

TEST(YardHud, TellsWhatTheMinuteBringsInEachWorld) {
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

  const auto work = engine::Make<Corvane::Idle::Parameter>("work", 2);
  FactoryParameters& factory = *game.main->parameters;
  dynamic_cast<AbstractEvaluator&>(*factory.ProcessEarningNoRV()).Add(work.get());
  factory.OfflineFactor()->SetValue(0.5);
  const auto travel = [&game](Corvane::Idle::World* to) {
    game.universe->Activate(*to);
    for (int i = 0; i < 100 && game.universe->Current() != to; ++i) game.Step(0.1f);
    game.Run(1.1);
  };
  travel(game.event);
  EXPECT_EQ(hud->world->World(), game.event);
  EXPECT_FALSE(hud->IsMainWorld());
  game.Run(3);
  EXPECT_FALSE(text->Owner().IsActive());

  travel(game.main);
  EXPECT_TRUE(text->Owner().IsActive());
  EXPECT_NEAR(std::stod(text->GetText()), 60, 3) << "before anything was sold";
  for (int i = 0; i < 65; ++i) {
    game.main->AddGold(i % 2 == 0 ? 3 : 0);
    if (i == 30) game.main->GiveGold(50);
    game.Run(1);
  }
  EXPECT_NEAR(std::stod(text->GetText()), 90, 6);
  travel(game.event);
  travel(game.main);
  EXPECT_NEAR(std::stod(text->GetText()), 90, 8) << "as it was";
  game.main->AddGold(600);
  game.Run(1);
  EXPECT_LT(std::stod(text->GetText()), 150) << "an order does not make it jump";
  for (int i = 0; i < 65; ++i) {
    game.main->AddGold(15);
    game.Run(1);
  }
  game.main->Prestige();
  game.main->AddGold(9000);  // by machines that still run
  game.Run(2, 0.1f);
  EXPECT_LT(std::stod(text->GetText()), 300) << "the new factory begins small";
  game.Run(92);
  EXPECT_EQ(text->GetText(), "0 a minute");
}
