#include <gtest/gtest.h>

#include "engine/canvas/RectTransform.h"
#include "screens/workshop/BlueprintAutoListView.h"
#include "screens/workshop/BlueprintPieceView.h"
#include "screens/workshop/BlueprintsNotification.h"
#include "tests/workshop/TestWorkshop.h"
#include "ui/framework/ScriptableCondition.h"
#include "ui/framework/SubViewList.h"
#include "ui/framework/T.h"

using engine::Content;

TEST(BlueprintAutoListView, BeginsWithWhatCanBeBuilt) {
  TestWorkshop game;
  Blueprint* first = game.workshop->blueprints->blueprints[0].Get();
  Blueprint* second = game.workshop->blueprints->blueprints[1].Get();
  Blueprint* third = game.workshop->blueprints->blueprints[2].Get();
  first->isPreUnlocked = second->isPreUnlocked = false;
  first->availableCondition = Content::Current().Make<ScriptableCondition>([&](ScriptableCondition& later) {
    later.conditions = {
        engine::Make<ValueCondition>(game.main, 0, ValueOperator{ValueOperator::Operator::GEqual, 1})};
  });
  game.Start();
  auto* card = game.Spawn<BlueprintView>();
  auto* list = game.Spawn<Corvane::SubViewList>([card](auto& one) { one.rowTemplate = &card->Owner(); });
  list->Owner().Add<engine::RectTransform>();
  auto* view = game.Spawn<BlueprintAutoListView>([list](auto& one) { one.list = list; });
  view->SetManager(game.workshop);
  std::vector<Blueprint*> shown;
  for (const auto& row : list->DynamicViews()) shown.push_back(dynamic_cast<BlueprintView&>(*row).Data());
  EXPECT_EQ(shown, (std::vector{third, second, first}));
}

TEST(BlueprintPieceView, ShowsItsPartOfThePicture) {
  TestWorkshop game;
  game.Start();
  auto* piece = game.Spawn<BlueprintPieceView>();
  piece->Setup(game.workshop->blueprints->blueprints[0].Get());  // three by three, with a tenth around them
  const struct {
    int index;
    glm::vec2 min, max;
  } cases[] = {{0, {-0.375f, -2.375f}, {3.375f, 1.375f}},
               {4, {-1.375f, -1.375f}, {2.375f, 2.375f}},
               {8, {-2.375f, -0.375f}, {1.375f, 3.375f}}};
  for (const auto& [index, min, max] : cases) {
    piece->SetPieceIndex(index);
    EXPECT_LT(glm::distance(piece->ImageAnchorMin, min), 1e-4f) << index;
    EXPECT_LT(glm::distance(piece->ImageAnchorMax, max), 1e-4f) << index;
  }
}

TEST(BlueprintView, TellsWhatIsMissingUntilItIsWhole) {
  TestWorkshop game;
  Blueprint& blueprint = *game.workshop->blueprints->blueprints[0];
  blueprint.isPreUnlocked = false;
  game.Start();
  auto* card = game.Spawn<BlueprintView>();
  card->Setup(&blueprint);
  EXPECT_EQ(card->MissingText(), T::Say("Blueprint/Missions bring more"));
  blueprint.CollectPieceSet("test");
  EXPECT_EQ(card->MissingText(), T::Say("Blueprint/Unlock"));
  blueprint.info.upgradeCosts = {{.biz = 20}};
  EXPECT_EQ(card->MissingText(), T::Say("Blueprint/Unlock for X", 20));
}

TEST(BlueprintsNotification, HearsOfMedalsToo) {
  TestWorkshop game;
  Blueprint& blueprint = *game.workshop->blueprints->blueprints[0];
  blueprint.isPreUnlocked = false;
  blueprint.info.upgradeCosts = {{.biz = 5, .repu = 3}};
  game.Start();
  game.main->SetReputation(0);
  auto* badge = game.Spawn<BlueprintsNotification>();
  blueprint.CollectPieceSet("test");
  game.main->AddBizPoint(5);
  EXPECT_FALSE(badge->ShowNoti());
  game.main->AddReputation(3);
  EXPECT_TRUE(badge->ShowNoti());
  auto* card = game.Spawn<BlueprintView>();
  card->Setup(&blueprint);
  card->OnEvolvePressed();
  card->OnEvolvePressed();
  EXPECT_TRUE(blueprint.IsUnlocked());
  EXPECT_EQ(game.main->Reputation(), 0) << "paid once";
  EXPECT_FALSE(badge->ShowNoti());
}
