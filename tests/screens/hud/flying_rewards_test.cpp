#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "screens/common/CommonUI.h"
#include "screens/hud/UIController.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/runtime/StaticMappedMono.h"
#include "utility/triggers/EnumTrigger.h"

using namespace engine;
using Corvane::Inventory;

namespace {

struct FlyingRewards : testing::Test {
  TestCanvas game;
  SceneObject& below = game.AddRect({0, 0}, {1080, 1920}).Owner();
  SceneObject& above = game.AddRect({0, 0}, {1080, 1920}).Owner();
  SceneObject& counter = game.AddRect({300, 800}, {100, 50}).Owner();
  CommonUI* rewards = nullptr;

  /// The templates rest outside the canvas, and are known by their names.
  SceneObject* Original(const char* name) {
    SceneObject* original = Spawn(name);
    original->Add<RectTransform>();
    original->Add<Image>();
    return original;
  }
  void SetUp() override {
    counter.Add<ElbrinExtra::StaticMappedMono>([](auto& mono) { mono.SetLabel("CommonUI_GemText"); });
    Spawn("left by the author", &above);
    rewards = game.AddRect({0, 100}, {0, 0}).Owner().Add<CommonUI>([this](CommonUI& ui) {
      ui.flyingParent = &below;
      ui.flyingParentPopup = &above;
      ui.flyingCashPrefab = Original("coin");
      ui.flyingGemPrefab = Original("gem");
      ui.flyingBizPrefab = Original("star");
      ui.flyingTicketPrefab = Original("ticket");
      ui.flyingNailsPrefab = Original("nail");
      ui.flyingPaintPrefab = Original("paint");
      SceneObject* chest = Original("chest");
      chest->Add<CanvasGroup>();
      chest->Add<ElbrinExtra::EnumTrigger>();
      ui.flyingChestPrefab = chest;
    });
    game.Step(0.01f);
    ASSERT_TRUE(above.Children().empty());
  }
  /// "2 gem 1 star": those that can be seen in a layer.
  static std::string Seen(const SceneObject& layer) {
    std::map<std::string, int> counts;
    for (const SceneObject* icon : layer.Children()) {
      if (icon->IsActive()) ++counts[icon->Name()];
    }
    std::string seen;
    for (const auto& [name, count] : counts) {
      seen += (seen.empty() ? "" : " ") + std::to_string(count) + " " + name;
    }
    return seen;
  }
};

}  // namespace

TEST_F(FlyingRewards, BurstAndFlyToTheirCounter) {
  int reached = 0;
  const CommonUI::FlightCalls calls{{}, [&reached] { ++reached; }, {}};
  rewards->SpawnFlyingGem(30, 3, {0, 0, 0}, 200, false, true);
  rewards->SpawnFlying(rewards->flyingGemPrefab.Get(), {0, 0, 0}, counter.Position(), 2, 0, false, false,
                       calls);
  game.Run(0.3, 0.01f);
  EXPECT_EQ(Seen(above), "3 gem");
  EXPECT_EQ(Seen(below), "2 gem");
  EXPECT_EQ(reached, 0);
  game.Run(0.45, 0.01f);  // all are on their way
  float nearest = 10000;
  for (int i = 0; i < 50 && !above.Children().empty(); ++i) {
    for (const SceneObject* icon : above.Children()) {
      nearest = std::min(nearest, glm::distance(icon->Position(), counter.Position()));
    }
    game.Step(0.01f);
  }
  EXPECT_LT(nearest, 40);
  EXPECT_EQ(Seen(above) + Seen(below), "");
  EXPECT_EQ(reached, 1);
}

TEST_F(FlyingRewards, WaitForTheirCaller) {
  Sequence flight = rewards->SpawnFlyingGem(30, 2, {0, 0, 0}, 200, true, true);
  game.Run(3);
  EXPECT_EQ(Seen(above), "");
  flight.Resume();
  game.Run(0.2);
  EXPECT_EQ(Seen(above), "2 gem");
}

TEST_F(FlyingRewards, AreShownForWhatWasBought) {
  using Bonus = Inventory::BonusType;
  UIController* hud = game.AddRect({0, 0}, {0, 0}).Owner().Add<UIController>();
  const struct {
    std::vector<std::pair<Bonus, float>> bonuses;
    std::vector<std::pair<float, const char*>> seen;  // after so many seconds
  } cases[] = {
      {{{Bonus::Gem, 500}, {Bonus::BizPoint, 300}, {Bonus::Ticket, 12}},
       {{0.3f, "20 gem"}, {0.7f, "20 gem 20 star"}, {1.3f, "20 star 4 ticket"}, {2.2f, ""}}},
      {{{Bonus::Gem, 5}}, {{0.3f, ""}}},
      {{{Bonus::WorkshopChest, 2}, {Bonus::Gem, 100}}, {{1.2f, ""}, {1.5f, "10 gem"}}},
      {{{Bonus::Nail, 3}, {Bonus::Paint, 40}, {Bonus::TimeTravel, 1}},
       {{0.3f, "3 nail"}, {0.7f, "3 nail 10 paint"}, {1.3f, "30 coin 10 paint"}}},
  };
  hud->OnPurchased(nullptr);
  for (const auto& [bonuses, moments] : cases) {
    Inventory::Product product;
    for (const auto& [type, amount] : bonuses) {
      product.bonuses.push_back(engine::Make<Inventory::Bonus>(type, amount));
    }
    hud->OnPurchased(&product);
    float passed = 0;
    for (const auto& [at, seen] : moments) {
      game.Run(at - passed, 0.05f);
      passed = at;
      EXPECT_EQ(Seen(above), seen) << "after " << at;
    }
    game.Run(3);
    EXPECT_EQ(Seen(above) + Seen(below), "");
  }
}

TEST_F(FlyingRewards, ShowChestsOneAfterAnother) {
  rewards->SpawnFlyingChests({Chest::Types::Biz, Chest::Types::Ws}, glm::vec3(50, 60, 0));
  game.Run(0.4, 0.05f);
  const std::vector<SceneObject*> chests = below.Children();
  ASSERT_EQ(chests.size(), 2u);
  EXPECT_NEAR(chests[0]->LocalScale().x, 1, 0.01f);
  EXPECT_EQ(chests[1]->LocalScale().x, 0);
  EXPECT_EQ(chests[1]->Get<ElbrinExtra::EnumTrigger>()->LastSetValue(), 6);
  game.Run(0.7, 0.05f);
  EXPECT_EQ(below.Children().size(), 1u);
  EXPECT_NEAR(chests[1]->LocalScale().x, 1, 0.01f);
  game.Run(0.6, 0.05f);
  EXPECT_TRUE(below.Children().empty());
}
