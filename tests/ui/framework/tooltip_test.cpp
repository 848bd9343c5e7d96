#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "ui/framework/SimpleTooltipCaller.h"
#include "utility/presentation/BigTextSetter.h"
#include "utility/presentation/LocalTooltip.h"
#include "utility/presentation/SimpleTooltip.h"

namespace {

/// A tooltip over the whole screen.
struct TooltipTest : testing::Test {
  TestCanvas game;
  engine::RectTransform& screen = game.AddRect({0, 0}, {1080, 1920});
  engine::RectTransform& root = game.AddRect({0, 0}, {0, 0}, &screen.Owner());
  engine::RectTransform& box = game.AddRect({0, 80}, {100, 80}, &root.Owner());
  engine::RectTransform& pointer = game.AddRect({0, 20}, {40, 40}, &root.Owner());
  engine::Text* text = box.Owner().Add<engine::Text>();
  SimpleTooltip* tooltip = screen.Owner().Add<SimpleTooltip>([this](SimpleTooltip& t) {
    t.positionRoot = &root.Owner();
    t.textContainer = &box;
    t.pointer = &pointer;
    t.textSetter = box.Owner().Add<BigTextSetter>();
    t.textSetter->SetFormat("{0}");
  });
  glm::vec3 middle = screen.Owner().Position();

  bool IsSeen() const { return root.Owner().IsActive(); }
  /// How far a part lies inside the right edge of the screen.
  float InsideOf(const engine::RectTransform& part) const {
    return 540 - screen.Owner().ToLocal(part.WorldCorners()[2]).x;
  }
};

}  // namespace

TEST_F(TooltipTest, FitsItsTextAndStaysOnTheScreen) {
  EXPECT_FALSE(IsSeen());
  tooltip->Show("Logs", screen.Owner().ToWorld({540, 0, 0}), 7);
  game.Run(0.5);
  EXPECT_NEAR(InsideOf(box), 20, 0.01);
  EXPECT_NEAR(InsideOf(pointer), 40, 0.01);

  tooltip->Show("Logs", middle, 7);
  EXPECT_EQ(text->GetText(), "Logs");
  EXPECT_NEAR(box.Size().x, text->PreferredWidth() + 40, 0.01);
  game.Run(0.5);

  tooltip->Show(std::string(200, 'm'), middle, 7);
  EXPECT_NEAR(box.Size().x, 1040, 0.01);
  game.Run(0.5);
}

TEST_F(TooltipTest, GoesWithTimeOrWithTheNextTouch) {
  tooltip->Show("Logs", middle, 7);
  game.Run(6.9);
  EXPECT_EQ(tooltip->CurrentText(), "Logs");
  game.Run(0.2);
  EXPECT_EQ(tooltip->CurrentText(), std::nullopt);
  EXPECT_TRUE(IsSeen()) << "it shrinks first";
  game.Run(0.3);
  EXPECT_FALSE(IsSeen());

  game.AddImage({0, 0}, {1080, 1920});
  tooltip->Show("Logs", middle, 7);
  game.Press({0, 0});
  game.Run(1.6);
  EXPECT_EQ(tooltip->CurrentText(), "Logs");
  game.Run(0.2);
  EXPECT_EQ(tooltip->CurrentText(), std::nullopt) << "a finger on the interface hurries it";
  game.Release();

  tooltip->Show("Logs", middle, 7);
  game.Tap({0, 0});
  EXPECT_FALSE(IsSeen());
}

TEST_F(TooltipTest, OutlivesTheTouchThatOpensIt) {
  game.Press({0, 0});
  engine::Input::Current().Release();
  tooltip->Show("Logs", middle, 7);
  game.Step(0.02f);
  EXPECT_TRUE(IsSeen());
  game.Tap({0, 0});
  EXPECT_FALSE(IsSeen());
}

TEST_F(TooltipTest, DoesNotWaitForAnInterfaceThatIsHidden) {
  screen.Owner().SetActive(false);
  tooltip->Show("Logs", middle, 7);
  screen.Owner().SetActive(true);
  EXPECT_FALSE(IsSeen());
}

TEST_F(TooltipTest, IsHiddenOnlyByWhoeverSpokeLast) {
  auto* saw = game.Spawn<SimpleTooltipCaller>([](SimpleTooltipCaller& c) { c.fixedText = "Saw"; });
  auto* truck = game.Spawn<SimpleTooltipCaller>([](SimpleTooltipCaller& c) { c.hideOnDisable = true; });
  saw->CallFixed();
  truck->Call("Truck");
  saw->Hide();
  EXPECT_EQ(tooltip->CurrentText(), "Truck");
  truck->SetEnabled(false);
  EXPECT_EQ(tooltip->CurrentText(), std::nullopt);
  EXPECT_EQ(truck->LastCalledText(), std::nullopt);
}

TEST(LocalTooltip, ClosesWithAnyNewTouch) {
  TestCanvas game;
  engine::SceneObject& panel = game.AddRect({0, 0}, {200, 100}).Owner();
  auto* tooltip = game.Spawn<LocalTooltip>([&](LocalTooltip& t) { t.root = &panel; });
  EXPECT_FALSE(panel.IsActive());
  tooltip->Show();
  game.Run(0.3);
  tooltip->Show();
  EXPECT_FLOAT_EQ(panel.LocalScale().x, 1);
  game.Press({300, 300});
  EXPECT_FALSE(tooltip->IsShowing());
  EXPECT_TRUE(panel.IsActive());
  game.Run(0.3);
  EXPECT_FALSE(panel.IsActive());
}
