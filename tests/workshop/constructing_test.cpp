#include <gtest/gtest.h>

#include "engine/render/MeshRenderer.h"
#include "motion/paths/SimplePath.h"
#include "motion/paths/SimplePathMover.h"
#include "tests/TestRuntime.h"
#include "workshop/Blueprint.h"
#include "workshop/ConstructingPainter.h"
#include "workshop/ConstructingPiece.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionTrain.h"
#include "workshop/ConvexHull.h"
#include "workshop/EventTrain.h"
#include "workshop/TrainPart.h"

using namespace ElbrinExtra::Pathing;

TEST(ConstructingPiece, IsSeenInTheStatesThatItNames) {
  TestRuntime game;
  const auto house = engine::Make<Construction>();
  ConstructionPartConfig config;
  config.useFixedDuration = true;
  config.durationFixed = 100;
  std::vector<std::shared_ptr<ConstructionPart>> states;  // untouched, begun, half built, built
  for (const double builtTime : {0, 10, 50, 100}) {
    states.push_back(engine::Make<ConstructionPart>(*house, config));
    states.back()->HasStarted = builtTime > 0;
    states.back()->BuiltTime = builtTime;
  }
  struct Case {
    const char* name;
    void (*author)(ConstructingPiece& piece);
    std::vector<bool> isSeen;
  };
  const Case cases[] = {
      {"a model", [](ConstructingPiece& one) { one.ifProgressed = true; }, {false, false, false, true}},
      {"a worker",
       [](ConstructingPiece& one) {
         one.ifStarted = true;
         one.ifProgressed = false;
       },
       {false, true, true, false}},
      {"a window",
       [](ConstructingPiece& one) {
         one.showAtProgress = {{0.25f, 0.5f}};
       },
       {false, false, true, false}},
      {"only a veto", [](ConstructingPiece& one) { one.ifStarted = false; }, {false, false, false, false}},
      {"a veto, inverted",
       [](ConstructingPiece& one) {
         one.ifStarted = false;
         one.invertActive = true;
       },
       {true, true, true, true}},
  };
  for (const Case& one : cases) {
    auto* piece = game.Spawn<ConstructingPiece>();
    one.author(*piece);
    for (std::size_t i = 0; i < states.size(); ++i) {
      EXPECT_EQ(piece->CalculateActiveness(*states[i]), one.isSeen[i]) << one.name << ", " << i;
    }
  }
}

TEST(ConstructingPainter, LeavesWoodRawWhileItIsAway) {
  TestRuntime game;
  auto* wall = game.Spawn<engine::MeshRenderer>();
  auto* painter =
      game.Spawn<ConstructingPainter>([wall](ConstructingPainter& one) { one.targets = {&wall->Owner()}; });
  EXPECT_EQ(wall->Properties().GetFloat("_Rawness", -1), 0);
  painter->Owner().SetActive(false);
  EXPECT_EQ(wall->Properties().GetFloat("_Rawness", -1), 1);
}

TEST(ConstructionTrain, TakesAllWhoWaitOnOneTrip) {
  TestRuntime game;
  auto* line = game.Spawn<SimplePath>([](SimplePath& one) { one.path.points = {{0, 0, 0}, {50, 0, 0}}; });
  auto* train = game.Spawn<ConstructionTrain>();
  train->Owner().Add<SimplePathMover>()->moveSpeed = 10;
  train->SetPath(line);
  engine::SceneObject *first = engine::Spawn("first"), *second = engine::Spawn("second");
  train->RequestIn(*first);
  game.Run(2);
  EXPECT_TRUE(train->IsGoingIn());
  train->RequestIn(*second);
  game.Run(4);
  EXPECT_TRUE(train->IsIn());
  EXPECT_NEAR(train->Owner().Position().x, 0, 0.01);
  train->UnrequestIn(*first);
  train->RequestOut(*first);
  game.Run(1);
  EXPECT_TRUE(train->IsIn()) << "the second one is not coupled yet";
  train->UnrequestIn(*second);
  game.Run(6);
  EXPECT_TRUE(train->IsOut());
  engine::Destroy(first);  // without a word
  train->RequestIn(*second);
  EXPECT_TRUE(train->IsGoingIn());
}

TEST(ConvexHull, GoesOnceAround) {
  const std::vector<glm::vec3> points = {{1, 5, 1}, {0, 0, 0}, {2, 0, 0}, {2, 0, 2}, {0, 0, 2}, {1, 0, 0.5f}};
  EXPECT_EQ(ConvexHull::Compute(points), (std::vector{points[1], points[2], points[3], points[4]}));
  EXPECT_TRUE(ConvexHull::Compute({points[0], points[1]}).empty());
}

TEST(EventTrain, ComesAgainWhenItsLastWagonHasPassed) {
  TestRuntime game;
  auto* line = game.Spawn<SimplePath>([](SimplePath& one) { one.path.points = {{0, 0, 0}, {50, 0, 0}}; });
  engine::SceneObject* train = engine::Spawn("train", nullptr, false);
  std::vector<engine::SceneObject*> looks;
  for (const float delay : {0.0f, 1.0f}) {
    engine::SceneObject* wagon = engine::Spawn("wagon", train);
    wagon->Add<TrainPart>([=](TrainPart& one) {
      one.path = line;
      one.delay = delay;
    });
    wagon->Add<SimplePathMover>()->moveSpeed = 10;
    looks.push_back(engine::Spawn("look", wagon));
  }
  train->Add<EventTrain>();
  train->SetActive(true);
  const auto seen = [&looks] { return std::pair(looks[0]->ActiveSelf(), looks[1]->ActiveSelf()); };
  game.Run(0.5);
  EXPECT_EQ(seen(), std::pair(true, false));
  game.Run(2);
  EXPECT_EQ(seen(), std::pair(true, true));
  game.Run(3);
  EXPECT_EQ(seen(), std::pair(false, true));
  game.Run(1);
  EXPECT_EQ(seen(), std::pair(false, false));
  game.Run(9);
  EXPECT_TRUE(seen().first);
}
