#include <gtest/gtest.h>

#include "engine/platform/SaveFolder.h"
#include "progression/RewardManager.h"
#include "screens/rewards/ChestVariantsReplacer.h"
#include "screens/rewards/ChestView.h"
#include "tests/app/world/TestUniverse.h"

namespace {

struct Shelf : TestUniverse {
  explicit Shelf(const TestSave* save = nullptr) : TestUniverse(save) {
    auto* rewards = engine::Content::Current().Make<RewardManager>();
    rewards->goldenChest = chest = engine::Content::Current().Make<Chest>();
    chest->id = "golden";
    main->rewardManager = rewards;
    Start();
  }
  Chest* chest;
};

}  // namespace

TEST(ChestView, SavesTheGameAsItOpensOneFromTheStock) {
  std::optional<TestSave> save;
  {
    Shelf game;
    game.chest->AddUnopenedChest(2);
    game.universe->SaveAll();
    game.clock.Advance(60);
    auto& view = *game.Spawn<ChestView>();
    view.Setup(game.chest);
    view.Click();
    game.Run(0.1);
    engine::SaveFolder::Current().Wait();
    save.emplace(game.folder, game.clock.UtcNow());  // killed
  }
  Shelf game(&*save);
  EXPECT_EQ(game.chest->ChestNum(), 1);
}

TEST(ChestVariantsReplacer, PutsUpThoseOfANewWorldAsTheNextChestOpens) {
  TestUniverse game;
  game.Start();
  engine::SceneObject* stage = engine::Spawn("stage", nullptr, /*active=*/false);
  engine::SceneObject* place = engine::Spawn("golden", stage);
  stage->Add<ChestVariantsReplacer>([place](ChestVariantsReplacer& one) {
    one.variants.resize(1);
    one.variants[0].target = place;
  });
  stage->SetActive(true);
  const engine::Ref<engine::SceneObject> chest = engine::Spawn("chest", place);
  const auto open = [stage] {
    stage->SetActive(false);
    stage->SetActive(true);
  };
  open();
  EXPECT_TRUE(chest);
  stage->SetActive(false);
  game.universe->OnWorldSwitched();
  open();
  EXPECT_FALSE(chest);
}
