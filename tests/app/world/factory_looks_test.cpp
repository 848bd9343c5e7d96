#include <gtest/gtest.h>

#include "app/world/FactoryBasedVariant.h"
#include "app/world/FactoryVariant.h"
#include "app/world/GameConfig.h"
#include "app/world/WorldAppearance.h"
#include "app/world/WorldVisual.h"
#include "engine/render/Material.h"
#include "factory/logistics/BridgeStorage.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/StorageSetup.h"
#include "motion/paths/OWNode.h"
#include "tests/Near.h"
#include "tests/app/world/TestUniverse.h"

using engine::SceneObject;

TEST(FactoryBasedVariant, ShowsWhatBelongsToTheLevel) {
  TestRuntime game;
  SceneObject* stock = engine::Spawn("stock", nullptr, false);
  auto* gate = game.Spawn<FactoryBasedVariant>([stock](FactoryBasedVariant& one) {
    for (const int level : {5, 1, 3}) {
      SceneObject* original = engine::Spawn(std::to_string(level), stock);
      original->SetLocalPosition({7, 7, 7});
      one.variants.push_back({original, {}, level});
    }
    one.clearAllBeforeSpawn = true;
  });
  const auto shown = [gate](std::int32_t level) {
    gate->SetVariant(level);
    std::string names;
    for (const SceneObject* child : gate->Owner().Children()) {
      names += child->Name() + " ";
      EXPECT_EQ(child->LocalPosition(), glm::vec3(0));
    }
    return names;
  };
  EXPECT_EQ(shown(-4), "");
  EXPECT_EQ(shown(1), "1 ");
  EXPECT_EQ(shown(4), "3 ");
  EXPECT_EQ(shown(9), "5 ");
  gate->clearAllBeforeSpawn = false;
  EXPECT_EQ(shown(3), "5 3 ");
}

TEST(WorldAppearance, MovesTheWallsToTheTileOfTheLevel) {
  TestRuntime game;
  const auto material = engine::Make<engine::Material>();
  auto* walls = game.Spawn<WorldAppearance>([&](WorldAppearance& one) {
    one.wallMaterials = {nullptr, material.get()};
  });
  const struct {
    int level;
    glm::vec2 offset;
  } cases[] = {{-1, {0, 0}}, {3, {0.75f, 0}}, {5, {0.25f, -0.25f}}, {20, {0, -0.75f}}};
  for (const auto& [level, offset] : cases) {
    walls->SetWallMaterial(level);
    EXPECT_EQ(material->TextureOffset(), offset) << level;
  }
  walls->SetEnabled(false);
  EXPECT_EQ(material->TextureOffset(), glm::vec2(0));
}

TEST(WorldVisual, NamesItsRoadsAndDarkensTheGroundUnderPiles) {
  TestUniverse game;
  GameConfig::Instance().storageShadowTemplate = engine::Spawn("shadow", nullptr, false);
  game.Start();
  SceneObject* root = engine::Spawn("root", nullptr, false);
  const auto add = [root](const char* name) { return engine::Spawn(name, root); };
  add("corner")->Add<ElbrinExtra::Pathing::OWNode>();
  add("hidden")->Add<ElbrinExtra::Pathing::OWNode>()->Owner().SetActive(false);
  add("logs")->Add<CommonStorage>();
  add("bridge")->Add<BridgeStorage>();
  SceneObject* bare = add("bare");
  bare->Add<StorageMeta>([](StorageMeta& meta) { meta.noShadow = true; });
  bare->Add<CommonStorage>();
  auto* level = root->Add<FactoryVariant>();
  root->Add<WorldVisual>([&game](WorldVisual& visual) { visual.data = game.main; });
  root->SetActive(true);
  std::string names;
  for (const SceneObject* child : root->Children()) {
    names += child->Name() + " ";
    for (const SceneObject* below : child->Children()) names += "(" + below->Name() + ") ";
  }
  EXPECT_EQ(names, "0 1 logs (logs Shadow) bridge bare ");
  EXPECT_EQ(level->Variant(), 0);
}
