#include <gtest/gtest.h>

#include "engine/render/Sprite.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/interface/GameSettings.h"
#include "utility/interface/ScaleButton.h"
#include "utility/interface/ToggleSprite.h"
#include "utility/interface/UIForcer.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(ScaleButton, GrowsWhileItIsHeldAndAfterAClick) {
  TestCanvas game;
  auto* button = game.AddImage({0, 0}, {200, 100}).Owner().Add<ScaleButton>();
  const auto scale = [button] { return button->Owner().LocalScale().x; };
  game.Press({0, 0});
  game.Run(0.2, 0.02f);
  EXPECT_NEAR(scale(), 1.15f, 1e-4f);
  button->SetInteractable(false);
  game.Run(0.05, 0.025f);
  EXPECT_NEAR(scale(), 1.075f, 0.02f);
  game.Run(0.1, 0.02f);
  EXPECT_EQ(scale(), 1);
  button->SetInteractable(true);
  game.Release();

  game.Tap({0, 0});
  float most = 1;
  for (int i = 0; i < 12; ++i) {
    game.Step(0.02f);
    most = std::max(most, scale());
  }
  EXPECT_NEAR(most, 1.15f, 1e-4f);
  EXPECT_EQ(scale(), 1);
  button->SetScaleRate(0.5f);
  button->SetEnabled(false);
  EXPECT_EQ(scale(), 1);
}

TEST(UIForcer, LeavesOneRectangleOpen) {
  TestCanvas game;
  RectTransform& target = game.AddRect({100, 50}, {200, 80});
  RectTransform& root = game.AddRect({0, 0}, {0, 0});
  auto* forcer = game.Spawn<UIForcer>([&](UIForcer& f) {
    f.blockerRoot = &root;
    for (auto* blocker : {&f.blockerTop, &f.blockerBottom, &f.blockerLeft, &f.blockerRight}) {
      *blocker = &game.AddRect({7, 7}, {10, 10}, &root.Owner());
    }
  });
  auto* caller = target.Owner().Add<UIForcerCaller>([forcer](auto& c) { c.forcer = forcer; });
  const auto place = [](const Ref<RectTransform>& blocker) {
    return glm::vec2(blocker->Owner().LocalPosition());
  };
  caller->Call();
  EXPECT_TRUE(Near(place(forcer->blockerTop), {7, 90}));
  EXPECT_TRUE(Near(place(forcer->blockerBottom), {7, 10}));
  EXPECT_TRUE(Near(place(forcer->blockerLeft), {0, 7}));
  EXPECT_TRUE(Near(place(forcer->blockerRight), {200, 7}));
  target.SetAnchoredPosition({100, 150});
  game.Step(0.1f);
  EXPECT_TRUE(Near(place(forcer->blockerTop), {7, 190}));
  forcer->Show(&root);
  caller->Release();
  EXPECT_TRUE(forcer->IsActive()) << "another one is open";
  forcer->Show(&target);
  caller->Release();
  EXPECT_FALSE(forcer->IsActive());
}

TEST(GameSettings, AreKeptAndShown) {
  TestRuntime game;
  EXPECT_TRUE(GameSettings::Sound() && GameSettings::Vibration() && GameSettings::Notifications());
  const auto on = Make<Sprite>(), off = Make<Sprite>();
  auto* image = game.Spawn<Image>();
  image->Owner().Add<ToggleSprite>([&](ToggleSprite& t) {
    t.image = image;
    t.spriteOn = on;
    t.spriteOff = off;
  });
  auto* button = image->Owner().Add<GameSettingButton>();
  EXPECT_EQ(image->GetSprite(), on.get());
  button->ToggleSetting();
  EXPECT_EQ(image->GetSprite(), off.get());
  EXPECT_FALSE(GameSettings::Sound());
  EXPECT_TRUE(GameSettings::Vibration());
  EXPECT_TRUE(GameSettings::GetSettingBool(static_cast<GameSettings::Setting>(9), true));
}
