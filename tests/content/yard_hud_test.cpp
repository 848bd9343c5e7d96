#include <gtest/gtest.h>

#include "app/view/MouseClickBox.h"
#include "app/view/SoundManager.h"
#include "app/world/WorldVisual.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/Upgradable.h"
#include "screens/common/SlidingPanel.h"
#include "tests/content/TestGame.h"

namespace {

struct Yard : testing::Test {
  TestGame game;
  engine::SceneObject* hud = nullptr;

  void SetUp() override {
    engine::Screen::Current() = {1080, 1920};
    engine::Scenes::Current().Load("start", engine::LoadMode::Add);
    hud = Root("Interface");
    game.Run(1.5);  // until the cover is gone
  }
  static engine::SceneObject* Root(std::string_view name) {
    for (engine::SceneObject* root : engine::Scenes::Current().AllRoots()) {
      if (root->Name() == name) return root;
    }
    return nullptr;
  }
  void Tap(const char* path) {
    const auto corners = engine::RectTransform::Of(*hud->Find(path))->WorldCorners();
    Tap(glm::vec2(corners[0] + corners[2]) * 0.5f);
  }
  void Tap(glm::vec2 at) {
    engine::Input::Current().Press(at);
    game.Step(0.05f);
    engine::Input::Current().Release();
    game.Run(0.5);
  }
  std::string TextAt(const char* path) const { return hud->Find(path)->Get<engine::Text>()->GetText(); }
};

}  // namespace

TEST_F(Yard, SellsUpgradesInAPanelThatSlidesIn) {
  const auto* panel = hud->Find("Drawer")->Get<SlidingPanel>();
  const std::string income = TextAt("Header/Place/Names/Income");
  EXPECT_FALSE(panel->IsOpen());
  Tap("Tabs/Yard");
  EXPECT_TRUE(panel->IsOpen());

  const Corvane::Idle::Upgradable& value = *game.Peeler().valueMultUpgrade;
  Tap("Drawer/Sheet/Paper/List/Rows/Upgrade view (1)/Buy");
  EXPECT_EQ(value.CurrentLevel(), 1) << "there is no gold yet";
  game.main->AddGold(1000);
  game.Run(2);
  EXPECT_EQ(TextAt("Header/Money/Gold/Amount"), game.main->Gold().ToString());
  Tap("Drawer/Sheet/Paper/List/Rows/Upgrade view (1)/Buy");
  EXPECT_EQ(value.CurrentLevel(), 2);
  EXPECT_LT(game.main->Gold(), 1000);
  EXPECT_NE(TextAt("Header/Place/Names/Income"), income);

  Tap("Drawer/Sheet/Head/Close");
  EXPECT_FALSE(panel->IsOpen());
  Tap("Tabs/Yard");
  Tap("Header/Place/Level");
  EXPECT_FALSE(panel->IsOpen()) << "a touch beside it closes it";
  Tap("Tabs/Yard");
  engine::Input::Current().PressKey(engine::Key::Escape);
  game.Run(0.5);
  EXPECT_FALSE(panel->IsOpen()) << "so does the back key";
}

TEST_F(Yard, IsHeardFromTheStart) {
  game.Run(60);
  EXPECT_TRUE(SoundManager::Instance()->music->IsPlaying());
  const auto sources = Root("Nature")->GetAllInChildren<engine::AudioSource>();
  ASSERT_EQ(sources.size(), 2u);
  for (const engine::AudioSource* source : sources) EXPECT_TRUE(source->IsPlaying());
}

TEST_F(Yard, SaysWhyATabDoesNotOpen) {
  Tap("Tabs/Workshop");
  EXPECT_EQ(TextAt("Tooltip/Spot/Box/Text"), "Locked");
  EXPECT_EQ(hud->Find("Tooltip/Spot")->Position().x, hud->Find("Tabs/Workshop")->Position().x);
  Tap("Header/Place/Level");
  EXPECT_FALSE(hud->Find("Tooltip/Spot")->IsActive());
}

TEST_F(Yard, GivesOneTapToOneReceiver) {
  const auto& sheet = *hud->Find("Machine drawer")->Get<SlidingPanel>();
  engine::SceneObject& visual = WorldVisual::Active()->Owner();
  const engine::SceneObject& machine = visual.GetInChildren<Machine>()->Owner();
  const auto tap = [&] { Tap(glm::vec2(engine::Camera::Main()->WorldToScreen(machine.Position()))); };
  tap();
  EXPECT_TRUE(sheet.IsOpen()) << "a place without a machine is tapped as well";
  tap();
  EXPECT_TRUE(sheet.IsOpen());
  Tap("Tabs/Yard");
  EXPECT_FALSE(sheet.IsOpen()) << "another sheet takes its place";
  tap();
  EXPECT_FALSE(hud->Find("Drawer")->Get<SlidingPanel>()->IsOpen());
  Tap({540, 1500});
  EXPECT_FALSE(sheet.IsOpen()) << "a tap on nothing closes it";

  struct Ear : engine::Object {
    void Hear() { ++heard; }
    int heard = 0;
  } ear;
  auto* forklift = engine::Spawn("forklift", &visual)->Add<MouseClickBox>([&](MouseClickBox& box) {
    box.bounds = {machine.Position() - engine::Camera::Main()->Owner().Forward() * 10.0f, {3, 3, 3}};
  });
  forklift->OnTap.Add<&Ear::Hear>(&ear);
  tap();
  EXPECT_EQ(ear.heard, 1);
  EXPECT_FALSE(sheet.IsOpen()) << "a forklift stands before it";
}
