#include <gtest/gtest.h>

#include "app/world/GameConfig.h"
#include "engine/canvas/Image.h"
#include "screens/supervisors/DiamondExchangerView.h"
#include "screens/supervisors/SupervisorPopup.h"
#include "screens/supervisors/SupervisorView.h"
#include "tests/screens/supervisors/TestSupervisors.h"

using namespace Corvane;

namespace {

struct SupervisorPopups : testing::Test {
  TestSupervisors game;
  PopupController* controller = nullptr;
  SupervisorPopup* popup = nullptr;

  void SetUp() override {
    GameConfig::Instance().diamondExchangeSettings = {5, 10, 2};
    game.Start();
    game.megan->ManuallyAvailable();
    engine::SceneObject* layer = engine::Spawn("layer", nullptr, false);
    layer->Add<PopupContainer>();
    engine::SceneObject* object = engine::Spawn("popup", layer, false);
    popup = object->Add<SupervisorPopup>();
    popup->rootView = object->Add<SupervisorView>();
    popup->SupervisorInfoDisplay = engine::Spawn("info", object);
    popup->diamondExchanger = engine::Spawn("exchange", object, false)->Add<DiamondExchangerView>();
    popup->mask = engine::Spawn("flash", engine::Spawn("person", object))->Add<engine::Image>();
    controller = layer->Add<PopupController>();
    controller->popups = {popup};
    layer->SetActive(true);
  }

  void Show(Supervisor* supervisor) {
    controller->ShowSupervisorPopup(supervisor, true, false);
    game.Run(0.1);
  }
  /// Level, cards, biz points, diamonds.
  std::vector<double> State(const Supervisor& one) const {
    return {double(one.CurrentLevel()), double(one.CurrentCardCount()), double(game.main->BizPoint()),
            double(game.main->Diamond())};
  }
  void Have(double bizPoints, double diamonds) {
    game.main->SetBizPoint(bizPoints);
    game.main->SetDiamond(diamonds);
  }
  bool IsExchanging() const { return popup->diamondExchanger->Owner().IsActive(); }
};

using Figures = std::vector<double>;

}  // namespace

TEST_F(SupervisorPopups, HireSomebodyForAMachineOnce) {
  Show(game.andrew);
  EXPECT_TRUE(popup->ShowUnlockGroup());
  Have(9, 0);
  popup->OnUnlockPressed();
  EXPECT_EQ(State(*game.andrew), (Figures{0, 0, 9, 0}));
  Have(10, 0);
  popup->OnUnlockPressed();
  EXPECT_EQ(State(*game.andrew), (Figures{1, 0, 0, 0}));
  EXPECT_TRUE(game.HasLogged("Analytics.OnBizPointSpent: upgrade_manager: 10"));
  Have(50, 0);
  game.andrew->BulkUpgrades(1);
  popup->OnUnlockPressed();
  EXPECT_EQ(State(*game.andrew), (Figures{2, 0, 50, 0})) << "he is here already";
}

TEST_F(SupervisorPopups, TakeCardsAndMoneyForALevel) {
  Show(game.megan);
  EXPECT_FALSE(popup->ShowUnlockGroup());
  game.megan->AddCards(7);
  Have(15, 0);
  popup->SpendCardsToUpgrade();
  EXPECT_EQ(State(*game.megan), (Figures{1, 6, 5, 0})) << "the first one takes a card";
  Have(10, 0);
  popup->SpendCardsToUpgrade();
  EXPECT_EQ(State(*game.megan), (Figures{2, 1, 0, 0}));
}

TEST_F(SupervisorPopups, TakeNothingWhenNoLevelComes) {
  game.megan->upgradeConstraint->constraints = {engine::Make<Idle::UpgradeConstraint::Constraint>(
      2, engine::Make<ValueCondition>(game.main, 0, ValueOperator{ValueOperator::Operator::GEqual, 1}))};
  game.megan->upgradeConstraint->Setup(game.megan);
  game.megan->BulkUpgrades(1);
  game.andrew->BulkUpgrades(3);
  for (Supervisor* one : {game.megan, game.andrew}) {
    one->AddCards(20);
    Show(one);
    const double level = one->CurrentLevel();
    for (const double bizPoints : {100.0, 0.0}) {
      Have(bizPoints, 100);
      popup->SpendCardsToUpgrade();
      EXPECT_EQ(State(*one), (Figures{level, 20, bizPoints, 100})) << one->id;
      EXPECT_FALSE(IsExchanging()) << one->id;
    }
    popup->Dismiss(false);
  }
}

TEST_F(SupervisorPopups, SellWhatIsMissingForDiamonds) {
  const struct {
    CardRarity rarity;
    int cards;
    double bizPoints, diamonds;
    Figures after;
    const char* reported;
  } cases[] = {
      {CardRarity::Rare, 2, 4, 21, {2, 0, 0, 0}, "upgrade_manager: 4"},  // 3 cards, 6 points
      {CardRarity::Legend, 4, 30, 10, {2, 0, 20, 0}, "upgrade_manager: 10"},
      {CardRarity::Epic, 6, 0, 15, {2, 1, 0, 5}, nullptr},
      {CardRarity::Rare, 2, 4, 20, {1, 2, 4, 20}, nullptr},  // a diamond short
  };
  Show(game.megan);
  for (const auto& one : cases) {
    SCOPED_TRACE(one.diamonds);
    game.megan->RedataReset();
    game.megan->BulkUpgrades(1);
    game.megan->cardType = one.rarity;
    game.megan->AddCards(one.cards);
    Have(one.bizPoints, one.diamonds);
    popup->SpendCardsToUpgrade();
    ASSERT_TRUE(IsExchanging());
    EXPECT_FALSE(popup->SupervisorInfoDisplay->IsActive());
    game.log.clear();
    popup->diamondExchanger->exchangeButton = engine::Spawn("button")->Add<engine::RectTransform>();
    popup->diamondExchanger->Exchange();
    EXPECT_EQ(State(*game.megan), one.after);
    const std::string report = "Analytics.OnBizPointSpent: ";
    EXPECT_EQ(game.HasLogged(report + (one.reported ? one.reported : "")), one.reported != nullptr);
    EXPECT_EQ(IsExchanging(), one.after[0] == 1);
    popup->diamondExchanger->OnCloseButtonClicked();
    EXPECT_TRUE(popup->SupervisorInfoDisplay->IsActive());
  }
}

TEST_F(SupervisorPopups, CloseTheExchangeWhenTheyShowSomebodyElse) {
  game.andrew->Unlock();
  game.daniel->Unlock();
  game.supervisors->RefreshSupervisorNavigation();
  game.daniel->ManuallyAvailable();
  Have(0, 100);
  Show(game.andrew);
  popup->SpendCardsToUpgrade();
  ASSERT_TRUE(IsExchanging());
  popup->OnNavigationPressed(true);
  EXPECT_EQ(popup->Supervisor(), game.daniel);
  EXPECT_FALSE(IsExchanging());
  EXPECT_TRUE(popup->SupervisorInfoDisplay->IsActive());
  popup->OnNavigationPressed(true);
  EXPECT_EQ(popup->Supervisor(), game.daniel) << "he is the last";

  popup->SpendCardsToUpgrade();
  ASSERT_TRUE(IsExchanging());
  popup->Dismiss(false);
  Show(game.andrew);
  EXPECT_FALSE(IsExchanging());
  EXPECT_EQ(State(*game.andrew), (Figures{1, 0, 0, 100}));
}

TEST_F(SupervisorPopups, AreHeardNoMoreOnceTheyAreClosed) {
  Show(game.andrew);
  game.andrew->Unlock();
  EXPECT_TRUE(popup->mask->Enabled()) << "a new level flashes";
  game.Run(2.5, 0.05);
  EXPECT_FALSE(popup->mask->Enabled());
  game.andrew->BulkUpgrades(1);
  popup->Pause(false);
  popup->Resume(false);
  EXPECT_FALSE(popup->mask->Enabled());
  popup->Dismiss(false);
  game.andrew->BulkUpgrades(1);
  EXPECT_FALSE(popup->mask->Enabled());
  EXPECT_EQ(popup->Supervisor(), nullptr);
}
