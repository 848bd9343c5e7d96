#include <gtest/gtest.h>

#include "engine/canvas/ScrollRect.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/interface/ScrollPosition.h"
#include "utility/interface/ScrollShifter.h"
#include "utility/interface/ScrollSnapper.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

/// Six pages, 300 wide, beside each other.
class PagesTest : public testing::Test {
 protected:
  PagesTest() {
    scroll = game.AddImage({0, 0}, {300, 200}).Owner().Add<ScrollRect>();
    scroll->horizontal = true;
    scroll->vertical = false;
    content = &game.AddRect({0, 0}, {1800, 200}, &scroll->Owner());
    content->SetAnchorMin({0, 0.5f});
    content->SetAnchorMax({0, 0.5f});
    content->SetPivot({0, 0.5f});
    content->SetAnchoredPosition({0, 0});
    for (int i = 0; i < 6; ++i) game.AddRect({i * 300 - 750, 0}, {300, 200}, &content->Owner());
    scroll->content = content;
  }
  ScrollShifter* AddShifter(glm::ivec2 padding = {0, 0}) {
    return scroll->Owner().Add<ScrollShifter>([&](ScrollShifter& s) {
      s.BaseConfig().indexPadding = padding;
      s.EventsConfig().onStateChanged_ShiftNext.Add<&PagesTest::Listener::Hear>(&next);
    });
  }
  struct Listener : Object {
    void Hear(bool can) { told.push_back(can); }
    std::vector<bool> told;
  };
  TestCanvas game;
  Listener next;
  ScrollRect* scroll;
  RectTransform* content;
};

}  // namespace

TEST_F(PagesTest, FindsWhereAPageIsSeen) {
  const RectTransform& third = *RectTransform::Of(*content->Owner().Children()[2]);
  const auto at = [&](RectPivot scrollPivot, RectPivot itemPivot, bool clamped = true) {
    return UIUtils::CalculateScrollNormalized(*scroll, third, scrollPivot, itemPivot, clamped).x;
  };
  EXPECT_NEAR(at(RectPivot::Center, RectPivot::Center), 600 / 1500.0f, 1e-5f);
  EXPECT_NEAR(at(RectPivot::MidLeft, RectPivot::MidRight), 900 / 1500.0f, 1e-5f);
  content->SetSizeDelta({300, 200});
  EXPECT_EQ(at(RectPivot::Center, RectPivot::Center, false), scroll->NormalizedPosition().x) << "it all fits";
}

TEST_F(PagesTest, TurnsPagesAndTellsWhetherThereAreMore) {
  ScrollShifter& pages = *AddShifter();
  EXPECT_TRUE(next.told.back());
  next.told.clear();
  pages.ShiftTo(2);
  EXPECT_TRUE(pages.IsControllingScroll());
  game.Run(0.2, 0.02f);
  EXPECT_EQ(pages.CurrentIndex(), 2) << "what it moves itself is no choice of the player's";
  game.Run(0.12, 0.02f);  // 0.4 of the way at 1.5 a second
  EXPECT_FALSE(pages.IsControllingScroll());
  EXPECT_TRUE(Near(content->AnchoredPosition(), {-600, 0}, 0.1f));
  pages.JumpTo(9);
  EXPECT_EQ(pages.CurrentIndex(), 5);
  EXPECT_TRUE(Near(content->AnchoredPosition(), {-1500, 0}, 0.1f));
  EXPECT_EQ(next.told, std::vector<bool>{false});
  pages.ShiftNext();
  EXPECT_EQ(next.told.size(), 1u);
  EXPECT_TRUE(pages.CanShiftPrev());

  scroll->inertia = false;
  game.Step(0.02f);
  game.Drag({0, 0}, {140, 0});
  game.Drag({0, 0}, {140, 0});  // now it lies nearer to the page before
  EXPECT_EQ(pages.CurrentIndex(), 4);
  EXPECT_TRUE(pages.CanShiftNext());
}

TEST_F(PagesTest, GoDownFromTheTop) {
  scroll->horizontal = false;
  scroll->vertical = true;
  content->SetSizeDelta({300, 1200});
  float y = 500;
  for (SceneObject* page : content->Owner().Children()) {
    RectTransform::Need(*page).SetAnchoredPosition({0, y});
    y -= 200;
  }
  const ScrollShifter& pages = *AddShifter();
  EXPECT_EQ(scroll->NormalizedPosition().y, 1);
  EXPECT_TRUE(pages.CanShiftNext());
  EXPECT_FALSE(pages.CanShiftPrev());
}

TEST_F(PagesTest, KeepsOutWhatIsNoPage) {
  ScrollShifter& pages = *AddShifter({1, 1});
  pages.JumpTo(0);
  EXPECT_EQ(pages.CurrentIndex(), 1);
  pages.JumpTo(5);
  EXPECT_EQ(pages.CurrentIndex(), 4);
  EXPECT_FALSE(pages.CanShiftNext());
  pages.BaseConfig().indexPadding = {4, 4};
  const glm::vec2 before = content->AnchoredPosition();
  pages.JumpTo(0);
  EXPECT_EQ(pages.CurrentIndex(), 4);
  EXPECT_EQ(content->AnchoredPosition(), before);
}

TEST_F(PagesTest, RestsAtThePageThatIsWanted) {
  auto* snapper = scroll->Owner().Add<ScrollSnapper>([](ScrollSnapper& s) {
    s.snapping = true;
    s.axis = Axis2D::X;
  });
  for (const auto& [type, page] :
       {std::pair(ScrollSnapper::SnapType::Nearest, 2.0f), std::pair(ScrollSnapper::SnapType::After, 3.0f)}) {
    snapper->xSnapType = type;
    scroll->SetNormalizedPosition({0.45f, 0});
    game.Run(0.4, 0.02f);
    EXPECT_NEAR(scroll->NormalizedPosition().x, page / 5, 1e-3f);
  }
  game.Press({0, 0});
  for (int i = 1; i <= 3; ++i) game.Move({i * 30, 0});
  const float held = scroll->NormalizedPosition().x;
  game.Run(0.4, 0.02f);
  EXPECT_EQ(scroll->NormalizedPosition().x, held);
  game.Release();
  game.Run(1, 0.02f);

  game.Press({0, 0});
  for (int i = 1; i <= 3; ++i) game.Move({i * -30, 0});
  const float thrown = scroll->NormalizedPosition().x;
  game.Release();
  EXPECT_NEAR(scroll->NormalizedPosition().x, thrown, 0.1f) << "it goes on as it was thrown";
  game.Run(5, 0.02f);
  const float page = scroll->NormalizedPosition().x * 5;
  EXPECT_NEAR(page, std::round(page), 0.01f);
}

TEST_F(PagesTest, StaysAtThePageThatItHasReached) {
  auto* snapper = scroll->Owner().Add<ScrollSnapper>([](ScrollSnapper& s) {
    s.snapping = true;
    s.axis = Axis2D::X;
  });
  for (const auto& [type, page] :
       {std::pair(ScrollSnapper::SnapType::Before, 2.0f), std::pair(ScrollSnapper::SnapType::After, 3.0f)}) {
    snapper->xSnapType = type;
    for (float width = 1200; width < 1220; ++width) {  // some of them are rounded to the wrong side
      content->SetSizeDelta({width, 200});
      scroll->SetNormalizedPosition({0.45f, 0});
      game.Run(0.2, 0.02f);
      EXPECT_NEAR(scroll->NormalizedPosition().x, page / 5, 1e-3f) << width;
    }
  }
}
