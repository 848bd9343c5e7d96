#include <gtest/gtest.h>

#include "model/idle/AbstractEvaluator.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/Parameter.h"
#include "screens/common/YardHud.h"
#include "tests/app/world/TestUniverse.h"

using Corvane::Idle::AbstractEvaluator;

TEST(YardHud, TellsWhatTheMachinesOfEachWorldEarnInAMinute) {
  TestUniverse game;
  auto* hud = game.Spawn<YardHud>([&](YardHud& one) {
    one.world = game.Spawn<WorldDataProvider>();
    one.income = game.Spawn<Corvane::ParameterView>();
  });
  game.Start();
  game.Run(3);
  EXPECT_EQ(hud->world->World(), game.main);
  EXPECT_TRUE(hud->IsMainWorld());
  const auto income = [hud] { return double(hud->income->ValueX60()); };
  EXPECT_EQ(income(), 0) << "nothing works yet";

  const auto work = engine::Make<Corvane::Idle::Parameter>("work", 2);
  dynamic_cast<AbstractEvaluator&>(*game.main->parameters->ProcessEarning()).Add(work.get());
  EXPECT_EQ(income(), 120);

  const auto travel = [&game](Corvane::Idle::World* to) {
    game.universe->Activate(*to);
    for (int i = 0; i < 100 && game.universe->Current() != to; ++i) game.Step(0.1f);
  };
  travel(game.event);
  EXPECT_EQ(hud->world->World(), game.event);
  EXPECT_FALSE(hud->IsMainWorld());
  EXPECT_EQ(income(), 0);
  travel(game.main);
  EXPECT_EQ(income(), 120);
}
