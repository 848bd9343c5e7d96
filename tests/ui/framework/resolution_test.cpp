#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "ui/framework/Countdown.h"
#include "ui/framework/Padinator.h"
#include "ui/framework/ResolutionWatcher.h"

using engine::RectTransform;
using engine::Screen;

namespace {

class PadinatorTest : public testing::Test {
 protected:
  PadinatorTest() {
    game.Spawn<ResolutionWatcher>();
    rect.Fill();
    padinator = rect.Owner().Add<Padinator>([](Padinator& p) { p.applySafeArea = true; });
  }
  void Turn(const Screen& screen) {
    Screen::Current() = screen;
    game.Step(0.1f);
  }
  TestCanvas game;
  RectTransform& rect = game.AddRect({0, 0}, {0, 0});
  Padinator* padinator;
};

}  // namespace

TEST_F(PadinatorTest, KeepsClearOfWhatCoversTheScreen) {
  const struct {
    Screen screen;
    glm::vec2 low, high;  // its offsets
  } cases[] = {{{1080, 2400, {0, 60, 0, 88}}, {0, 60}, {0, -88}},
               {{2400, 1080, {88, 30, 0, 0}}, {88, 30}, {0, 0}},
               {{540, 1200, {0, 30, 0, 44}}, {0, 60}, {0, -88}},  // in units of the canvas
               {{1080, 2400, {0, 0, 0, 88}}, {0, 0}, {0, 0}},     // its lower edge is free
               {{1080, 1920}, {0, 0}, {0, 0}}};
  for (const auto& c : cases) {
    Turn(c.screen);
    EXPECT_TRUE(Near(rect.OffsetMin(), c.low, 0.01f));
    EXPECT_TRUE(Near(rect.OffsetMax(), c.high, 0.01f));
  }
  Turn(cases[0].screen);
  padinator->Apply();
  EXPECT_TRUE(Near(rect.OffsetMin(), {0, 60}, 0.01f)) << "nothing adds up";
  padinator->Restore();
  EXPECT_EQ(rect.OffsetMin(), glm::vec2(0));
}

TEST_F(PadinatorTest, AddsPadsWhoseConditionsHold) {
  const auto pad = [](float top, std::vector<Padinator::ConditionInfo> conditions) {
    return Padinator::Pad{{top, 0, 0, 0}, std::move(conditions)};
  };
  padinator->reposition = true;
  padinator->pads = {pad(1, {{"Android"}}), pad(10, {{"Android"}, {"BannerAds"}}),
                     pad(100, {{"BannerAds", true}}), pad(1000, {{"Toaster"}})};
  padinator->ResetAndApply();
  EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(0, -1101));
  EXPECT_EQ(padinator->pads[1].ToString(), "Is Android && Has BannerAds");
  EXPECT_EQ(padinator->pads[2].ToString(), "Not Has BannerAds");
  padinator->LogInfo();
  EXPECT_TRUE(game.HasLogged("SafeArea Offets (0, 0, 0, 0), Total Offsets (1101, 0, 0, 0)"));
}

TEST(Countdown, GoesOnByItself) {
  TestRuntime game;
  auto* text = game.Spawn<engine::Text>();
  auto* countdown = text->Owner().Add<Corvane::Countdown>();
  countdown->SetRemaining(62);
  EXPECT_EQ(text->GetText(), "1:02");
  game.Run(3);
  EXPECT_EQ(text->GetText(), "0:59");
  game.clock.Advance(60);
  game.Step(0.1f);
  EXPECT_EQ(text->GetText(), "0:00");
}
