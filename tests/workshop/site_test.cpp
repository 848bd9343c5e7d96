#include <gtest/gtest.h>

#include <limits>

#include "app/world/MainThreadExecutor.h"
#include "services/ads/Mediation.h"
#include "tests/services/ads/TestPartner.h"
#include "tests/workshop/TestWorkshop.h"
#include "utility/runtime/TimeUtils.h"

TEST(ConstructionSite, IsBuiltStageByStage) {
  TestWorkshop game;
  game.Start();
  ConstructionSiteStage& floor = *game.site->CurrentStage();
  EXPECT_TRUE(game.workshop->IsAvailable());
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 49.9);
  game.site->OnClick();
  EXPECT_FALSE(floor.IsStarted) << "a tenth is missing";
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 60);
  game.site->OnClick();
  EXPECT_TRUE(floor.IsStarted);
  EXPECT_EQ(game.workshop->GetResourceAmount(ResourceType::Timbrex), 10);

  game.Run(300, 1);
  EXPECT_NEAR(floor.Progress(), 0.5, 0.01);
  game.main->ReceiveTimeTravelBoost(200);
  game.Run(99, 1);
  EXPECT_FALSE(floor.IsBuildDone);
  game.Run(3, 1);
  EXPECT_TRUE(floor.IsBuildDone);
  EXPECT_TRUE(floor.IsCurrent()) << "until the player has seen it";
  game.site->OnClick();
  EXPECT_EQ(game.site->CurrentStage(), game.site->Stages()[1].Get());

  game.workshop->SetResourceAmount(ResourceType::Timbrex, 120);
  game.site->OnClick();
  game.Restart(700);
  game.Run(1);
  EXPECT_TRUE(game.site->CurrentStage()->IsBuildDone) << "it went on while the game was closed";
  EXPECT_TRUE(game.workshop->Orders().empty());
  game.site->OnClick();
  EXPECT_TRUE(game.workshop->IsOperating());
  EXPECT_EQ(game.workshop->Orders().size(), 3u);
}

TEST(ConstructionSite, IsBuiltInItsTimeAlsoWhenTheClockIsSetBack) {
  TestWorkshop game;
  game.Start();
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 50);
  game.site->OnClick();
  game.clock.Advance(-1e6);
  game.Run(602, 1);
  EXPECT_TRUE(game.site->CurrentStage()->IsBuildDone);
}

TEST(ConstructionSite, IsBuiltInItsTimeOnAJourney) {
  TestWorkshop game;
  game.Start();
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 50);
  game.site->OnClick();
  ConstructionSiteStage& floor = *game.site->CurrentStage();
  game.clock.SetOffset(engine::TimeSpan::FromSeconds(8 * 3600));
  game.Restart(100);
  EXPECT_NEAR(floor.RemainingTime(), 500, 0.01);
  Corvane::PersistentData older;
  older.Set("StartBuildingTime", SecuredDouble(TimeUtils::CurrentSeconds() - 200));  // which was local time
  older.Set("IsStarted", true);
  floor.LoadPersistentData(older);
  EXPECT_NEAR(floor.RemainingTime(), 400, 0.01);
}

TEST(ConstructionSite, GetsTheTimeOfAVideoWhateverIsShownWhenItEnds) {
  constexpr int kVideo = 1003, kSeen = 1;
  TestWorkshop game;
  TestPartner& partner = TestPartner::Use();
  game.Spawn<MainThreadExecutor>();
  game.Start();
  Mediation::Initialize();
  partner.answers["videoIsReady"] = true;
  game.workshop->SetResourceAmount(ResourceType::Timbrex, 50);
  ConstructionSiteStage& floor = *game.site->CurrentStage();
  floor.Build();
  {
    const engine::Object screen;
    floor.SkipByVideo({&screen, [] {}});
  }
  partner.Say(kVideo, kSeen);
  game.Run(1);
  EXPECT_EQ(floor.BoosterDuration, 900);
}

TEST(ConstructionSite, DoesWithoutNumbersThatAreNone) {
  TestWorkshop game;
  game.Start();
  ConstructionSiteStage& stage = *game.site->CurrentStage();
  Corvane::PersistentData data;
  data.Set("StartBuildingTime", SecuredDouble(std::numeric_limits<double>::quiet_NaN()));
  data.Set("BoosterDuration", SecuredDouble(std::numeric_limits<double>::infinity()));
  data.Set("IsStarted", true);
  stage.LoadPersistentData(data);
  EXPECT_EQ(stage.StartBuildTime, 0);
  EXPECT_EQ(stage.BoosterDuration, 0);
}
