#include <gtest/gtest.h>

#include "tests/workshop/TestWorkshop.h"

namespace {

/// The first offer is accepted.
class Building : public TestWorkshop {
 public:
  Building() {
    Start();
    FinishSite();
    house = AcceptFirst();
  }
  /// How much of each part is built, in seconds.
  std::vector<int> Built() const {
    std::vector<int> seconds;
    for (const auto& part : workshop->Constructions().front()->Parts()) {
      seconds.push_back(part->HasCompleted ? 600 : static_cast<int>(std::lround(part->FinalBuiltTime())));
    }
    return seconds;
  }
  std::shared_ptr<Construction> house;
};
using Seconds = std::vector<int>;

}  // namespace

TEST(Construction, BuildsOnePartAfterTheOther) {
  Building game;
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 45);
  game.house->BuildAffordableParts();
  EXPECT_EQ(game.workshop->GetResourceAmount(ResourceType::Timbrex), 5);
  EXPECT_EQ(game.house->GetTotalPaid(ResourceType::Timbrex), 40);
  game.Run(700, 1);
  EXPECT_EQ(game.Built(), (Seconds{600, 100, 0}));
  game.PayAll();
  game.Run(1000, 1);
  EXPECT_EQ(game.Built(), (Seconds{600, 600, 500}));
  game.house->Ship();
  EXPECT_FALSE(game.house->IsShipped) << "it is not complete";
  game.Run(101, 1);
  EXPECT_TRUE(game.house->IsCompleted);
}

TEST(Construction, GoesOnWhileTheGameIsClosed) {
  Building game;
  game.PayAll();
  game.Run(200, 1);
  game.Restart(800);
  EXPECT_EQ(game.Built(), (Seconds{600, 400, 0}));
  game.Restart(900);
  EXPECT_TRUE(game.workshop->Constructions().front()->IsCompleted);
  EXPECT_EQ(game.workshop->Constructions().front()->Order(), game.workshop->Orders().front());
}

TEST(Construction, KeepsSkippedTimeWhileTheGameIsClosed) {
  Building game;
  game.PayAll();
  game.Run(100, 1);
  game.house->AddTimeTravel(300);
  game.Restart(700);
  EXPECT_EQ(game.Built(), (Seconds{600, 500, 0}));
}

TEST(Construction, GoesOnWhenTheClockIsPutRight) {
  Building game;
  game.PayAll();
  game.Run(200, 1);
  game.timeServer->ahead = engine::TimeSpan::FromSeconds(-3600);
  game.SynchronizeClock();
  game.Run(100, 1);
  EXPECT_EQ(game.Built(), (Seconds{300, 0, 0}));
}

TEST(Construction, GoesOnWhenItWasSavedAsBeginningLater) {
  TestWorkshop game;
  game.Start();
  game.FinishSite();
  game.AcceptFirst();
  game.PayAll();
  const auto part = [&] { return game.workshop->Constructions().front()->Parts().front(); };
  part()->SetStartTime(part()->StartTime + 3600);
  game.Run(1, 1);
  game.Restart();
  game.Run(10, 1);
  EXPECT_GT(part()->BuiltTime, 0);
}

TEST(Construction, PassesSkippedTimeOnToTheNextPart) {
  Building game;
  game.main->ReceiveTimeTravelBoost(900);
  game.PayAll();
  game.Run(400, 1);
  game.main->ReceiveTimeTravelBoost(900);
  EXPECT_EQ(game.Built(), (Seconds{600, 600, 100}));
}

TEST(Construction, CanBeFinishedForDiamonds) {
  Building game;
  game.PayAll();
  ConstructionPart& part = *game.house->Parts().front();
  const struct {
    double seconds, diamonds;
  } cases[] = {{0, 0}, {30, 2}, {600, 30}, {3600, 150}, {7200, 270}, {7260, 272}, {10800, 360}};
  for (const auto& one : cases) {
    part.TimeTraveled = part.BuildDuration() - one.seconds;
    EXPECT_EQ(part.GetCurrentDiamondToComplete(), one.diamonds) << one.seconds;
  }
}
