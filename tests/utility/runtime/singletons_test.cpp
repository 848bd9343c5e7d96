#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/DummyMono.h"
#include "utility/runtime/Locator.h"
#include "utility/runtime/Singleton.h"
#include "utility/runtime/SingletonCoroutineRunner.h"
#include "utility/runtime/StaticMappedMono.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

struct Hud : SingletonMono<Hud> {
  int announced = 0;
  void OnNewSingletonInstance() override { ++announced; }
};

struct Player : Singleton<Player> {
  int created = 0;
  void OnCreateInstance() override { ++created; }
};

struct Office : Tavomir::Singleton<Office> {};

}  // namespace

TEST(SingletonMono, IsFoundWhileInactiveAndAnnouncedOnce) {
  TestRuntime game;
  EXPECT_EQ(Hud::Current(), nullptr);
  Spawn("first root");
  SceneObject* object = Spawn("hud", nullptr, false);
  auto* hud = object->Add<Hud>();
  EXPECT_EQ(hud->announced, 0);
  EXPECT_EQ(Hud::Current(), hud);
  EXPECT_EQ(hud->announced, 1);
  object->SetActive(true);
  EXPECT_EQ(hud->announced, 1);

  auto* second = game.Spawn<Hud>("second");
  EXPECT_TRUE(game.HasLogged("Multiple SingletonMono of second ("));
  EXPECT_EQ(second->announced, 0);
  EXPECT_EQ(Hud::Current(), hud);
  Destroy(object);
  EXPECT_EQ(Hud::Current(), second) << "the next one takes its place";
  EXPECT_EQ(second->announced, 1);
}

TEST(SingletonMono, CanStayWhenScenesChange) {
  TestRuntime game;
  auto* runner = game.Spawn<SingletonCoroutineRunner>();
  Scenes::Current().Register("next", [] {});
  Scenes::Current().Load("next");
  EXPECT_EQ(SingletonCoroutineRunner::Current(), runner);
}

TEST(Singleton, IsMadeOnceOrFound) {
  {
    TestRuntime game;
    Player* player = Player::Instance();
    EXPECT_EQ(player->created, 1);
    EXPECT_EQ(player->Name().find("(singleton) "), 0u);
    EXPECT_EQ(Player::Instance(), player);
    EXPECT_FALSE(Player::IsDestroy());
    Destroy(&player->Owner());
    EXPECT_TRUE(Player::IsDestroy());
  }
  TestRuntime another;
  EXPECT_FALSE(Player::IsDestroy()) << "each run has its own";
  auto* placed = another.Spawn<Player>();
  EXPECT_EQ(Player::Instance(), placed);
  EXPECT_EQ(placed->created, 0);
}

TEST(Singleton, OfTavomirIsMadeOnceAndNeverAgain) {
  TestRuntime game;
  auto* placed = game.Spawn<Office>();
  Office* office = Office::Instance();
  EXPECT_NE(office, placed);
  EXPECT_TRUE(office->Name().ends_with(" (singleton)"));
  Destroy(office);
  EXPECT_EQ(Office::Instance(), nullptr);
}

TEST(StaticMappedMono, IsFoundByItsLabelWhileItIsEnabled) {
  for (const bool registerInactive : {false, true}) {
    TestRuntime game;
    auto* mono = game.Spawn<StaticMappedMono>([&](StaticMappedMono& m) {
      m.SetLabel("cash");
      m.registerInactive = registerInactive;
    });
    EXPECT_EQ(StaticMappedMono::Search("cash"), mono);
    mono->SetEnabled(false);
    EXPECT_EQ(StaticMappedMono::Search("cash"), registerInactive ? mono : nullptr);
    mono->SetEnabled(true);
    mono->SetLabel("gems");
    EXPECT_EQ(StaticMappedMono::Search("gems"), mono);
    EXPECT_EQ(StaticMappedMono::Search("cash"), nullptr);
    EXPECT_NE(StaticMappedMono::SearchAll("cash"), nullptr);
    EXPECT_EQ(StaticMappedMono::SearchAll("other"), nullptr);
    Destroy(mono);
    EXPECT_TRUE(StaticMappedMono::AllMonos().empty());
  }
}

TEST(Locator, IsFoundBelowAnObjectOrAComponent) {
  TestRuntime game;
  auto* from = game.Spawn<DummyMono>();
  SceneObject* child = Spawn("child", &from->Owner(), false);
  auto* locator = child->Add<Locator>([](Locator& l) { l.label = "door"; });
  EXPECT_EQ(Locator::Locate(from, "door", true), locator);
  EXPECT_EQ(Locator::Locate(&from->Owner(), "door", true), locator);
  EXPECT_EQ(Locator::Locate(from, "door", false), nullptr);
  EXPECT_EQ(Locator::Locate(from, "Door", true), nullptr);
  EXPECT_TRUE(Locator::Locate(nullptr, true).empty());
}

TEST(DummyMono, IsFoundByItsLabelInTheActiveScene) {
  TestRuntime game;
  DummyMono* made = DummyMono::Create("object", "label");
  made->Owner().SetActive(false);
  EXPECT_EQ(DummyMono::Get(made->Owner(), "new"), made);
  EXPECT_EQ(made->Label(), "label");
  EXPECT_EQ(DummyMono::Search("label"), made);
  EXPECT_EQ(DummyMono::Search("Label"), nullptr);
  EXPECT_EQ(DummyMono::Create("plain")->Label(), "");
}
