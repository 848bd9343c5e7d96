#include <gtest/gtest.h>

#include "app/world/PowerUpManager.h"
#include "engine/canvas/Text.h"
#include "screens/common/PowerUpDescription.h"
#include "screens/common/PowerUpView.h"
#include "screens/common/UpgradableView.h"
#include "tests/app/world/TestUniverse.h"

using namespace Corvane;
using namespace Corvane::Idle;

namespace {

struct PowerUpEar : engine::Object {
  std::vector<std::int32_t> masks;
  int refusals = 0, videos = 0;
  void Hear(IDataProvider&, std::int32_t mask, const engine::Value&) { masks.push_back(mask); }
  void Refuse() { ++refusals; }
  void Video() { ++videos; }
  std::vector<std::int32_t> Take() { return std::exchange(masks, {}); }
};

/// Each world has a power-up of ten minutes.
struct PowerUpViews : testing::Test {
  TestUniverse game;
  PowerUpEar ear;
  PowerUp *here = GiveTo(game.main), *there = GiveTo(game.event);

  template <class T> static T* Make() { return engine::Content::Current().Make<T>(); }
  template <class T> static T* MakePowerUp() {
    T* one = Make<T>();
    one->parameters = Make<PowerUpParameters>();
    one->duration = 600;
    return one;
  }
  static PowerUp* GiveTo(World* world) {
    auto* manager = Make<PowerUpManager>();
    manager->powerUpGold = MakePowerUp<PowerUpGold>();
    manager->powerUpSpeed = MakePowerUp<PowerUp>();
    manager->powerUpPower = MakePowerUp<PowerUp>();
    manager->powerUpCost = MakePowerUp<PowerUp>();
    manager->powerUpFlashSales = MakePowerUp<PowerUpFlashSales>();
    manager->adFree = MakePowerUp<PowerUp>();
    world->powerUpManager = manager;
    return manager->VideoSpeed();
  }
  PowerUpView* Show(const char* name = "VideoSpeed") {
    return game.Spawn<PowerUpView>([&](PowerUpView& view) {
      view.powerUp.name = name;
      view.DataChanged.Add<&PowerUpEar::Hear>(&ear);
      view.NoThanksEvent.Add<&PowerUpEar::Refuse>(&ear);
      view.OnRVCompleted.Add<&PowerUpEar::Video>(&ear);
    });
  }
  void SetUp() override { game.Start(); }
};

}  // namespace

TEST_F(PowerUpViews, TellOfStateAndProgress) {
  PowerUpView* view = Show();
  EXPECT_EQ(ear.Take(), std::vector{0xFFFF});
  EXPECT_EQ(view->Progress(), 0);
  view->Activate();
  EXPECT_EQ(ear.Take().front(), 1);
  game.Run(300);
  EXPECT_NEAR(view->Progress(), 0.5f, 0.01f);
  EXPECT_EQ(ear.Take().back(), 2);
  view->Deactivate();
  EXPECT_EQ(ear.Take().back(), 1);
  here->parameters->BaseDuration()->SetValue(0);
  EXPECT_EQ(view->Progress(), 0);
}

TEST_F(PowerUpViews, FollowTheCurrentWorld) {
  PowerUpView *view = Show(), *other = Show();
  game.universe->Activate(*game.event);
  for (int i = 0; i < 100 && game.universe->Current() != game.event; ++i) game.Step(0.1f);
  EXPECT_EQ(view->PowerUp(), there);
  ear.Take();
  here->OnChanged(*here, "state");
  EXPECT_EQ(ear.Take(), std::vector<std::int32_t>());
  view->Deny();
  EXPECT_EQ(ear.refusals, 2) << "both show it";
  other->SetEnabled(false);
  view->Deny();
  EXPECT_EQ(ear.refusals, 3);
}

TEST_F(PowerUpViews, ExtendForAVideoOrATicket) {
  PowerUpView* view = Show();
  view->ShowAd();
  EXPECT_EQ(ear.videos, 0);
  EXPECT_FALSE(here->Activated());
  game.universe->SetTickets(1);
  view->ShowAd();
  EXPECT_EQ(ear.videos, 1);
  EXPECT_NEAR(here->Remaining(), 600, 1);
  EXPECT_EQ(game.universe->Tickets(), 0);
}

TEST_F(PowerUpViews, SayWhenThereIsNothingToShow) {
  Show("VideoNothing")->Activate();
  game.Spawn<UpgradableView>("saw");
  EXPECT_TRUE(game.HasLogged("PowerUp is null (test)"));
  EXPECT_TRUE(game.HasLogged("Upgradable is null (saw)"));
}

TEST(UpgradableView, TellsOfLevelsAndPrices) {
  struct View : UpgradableViewBase<Upgradable> {
    void Show(Upgradable* shown) { found_ = shown; }
  };
  TestRuntime game;
  PowerUpEar ear;
  auto* saw = engine::Content::Current().Make<CommonUpgradable>();
  auto* view = game.Spawn<View>([&](View& one) {
    one.Show(saw);
    one.DataChanged.Add<&PowerUpEar::Hear>(&ear);
  });
  saw->OnChanged(*saw);
  saw->OnUpgraded(*saw);
  view->SetEnabled(false);
  saw->OnChanged(*saw);
  EXPECT_EQ(ear.masks, (std::vector{0xFFFF, 1, 2}));
}

TEST(PowerUpDescription, SaysWhatItDoesAndForHowLong) {
  TestRuntime game;
  auto* text = game.Spawn<engine::Text>();
  auto* description = text->Owner().Add<PowerUpDescription>();
  const struct {
    int factor, seconds;
    const char *name, *text;
  } cases[] = {{2, 14400, "Speed", "x2 Speed for 4h0m"},
               {2, 90, "Speed", "x2 Speed for 1m30s"},
               {1, 3600, "", "x1 for 1h0m"},
               {1, 59, "", "x1 for 59s"},
               {1, 0, "", "x1 for "},
               {1, 3605, "", "x1 for 1h0m5s"}};
  for (const auto& one : cases) {
    description->SetName(one.name);
    description->SetFactor(one.factor);
    description->SetSecond(one.seconds);
    EXPECT_EQ(text->GetText(), one.text);
  }
}
