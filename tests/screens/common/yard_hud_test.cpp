#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "model/idle/AbstractEvaluator.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/Parameter.h"
#include "screens/common/YardHud.h"
#include "tests/app/world/TestUniverse.h"

using Corvane::Idle::AbstractEvaluator;

TEST(YardHud, TellsWhatTheMachinesOfEachWorldEarnInAMinute) {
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
  EXPECT_FALSE(text->Owner().IsActive()) << "nothing works yet";

  const auto work = engine::Make<Corvane::Idle::Parameter>("work", 2);
  dynamic_cast<AbstractEvaluator&>(*game.main->parameters->ProcessEarning()).Add(work.get());
  game.Run(1.1);
  EXPECT_TRUE(text->Owner().IsActive());
  EXPECT_EQ(text->GetText(), "120 a minute") << "before anything was sold";
  game.main->AddGold(9000);
  game.Run(1.1);
  EXPECT_EQ(text->GetText(), "120 a minute") << "an order does not make it jump";

  const auto travel = [&game](Corvane::Idle::World* to) {
    game.universe->Activate(*to);
    for (int i = 0; i < 100 && game.universe->Current() != to; ++i) game.Step(0.1f);
  };
  travel(game.event);
  EXPECT_EQ(hud->world->World(), game.event);
  EXPECT_FALSE(hud->IsMainWorld());
  EXPECT_FALSE(text->Owner().IsActive());
  travel(game.main);
  EXPECT_TRUE(text->Owner().IsActive()) << "from the first moment on";
  EXPECT_EQ(text->GetText(), "120 a minute");
}
