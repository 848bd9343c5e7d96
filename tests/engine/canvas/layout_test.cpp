/*
 * Builds small trees of layout groups, elements and fitters, and checks the sizes and places they
 * end up with. Settle works a tree out at once, while Step lets a frame pick up changes made since
 * the last one. The expected numbers follow from padding, spacing and the sizes each element asks
 * for. One test nests groups deeply to see that rivals for one size come to rest without endless
 * passes.
 */
#include "engine/canvas/Layout.h"

#include <gtest/gtest.h>

#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Text.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

class LayoutTest : public testing::Test {
 protected:
  // Adds a child whose wishes are set while its LayoutElement is being added. The tests pass -1
  // for a size on which the element has no say.
  RectTransform& AddElement(SceneObject& group, glm::vec2 min, glm::vec2 preferred,
                            glm::vec2 flexible = {-1, -1}) {
    SceneObject* object = Spawn("element", &group);
    object->Add<LayoutElement>([&](LayoutElement& e) {
      e.SetMinSize(min);
      e.SetPreferredSize(preferred);
      e.SetFlexibleSize(flexible);
    });
    return *RectTransform::Of(*object);
  }
  /// From the upper left corner of the parent.
  static Rect InParent(const RectTransform& rect) {
    // Both rectangles are measured from their own pivots. The x is the distance between the left
    // edges, while the y is turned round to count downwards from the top: with the parent's top at
    // 25 and the child's at 23 it is 2.
    const Rect own = rect.OwnRect(), room = rect.Parent()->OwnRect();
    const glm::vec2 at(rect.Owner().LocalPosition());
    return {at.x + own.x - room.x, room.yMax() - (at.y + own.yMax()), own.width, own.height};
  }

  TestCanvas game;
};

}  // namespace

TEST_F(LayoutTest, SharesTheRoomOfALine) {
  struct Case {
    float width;
    float widths[3];
    float lastX;
  };
  // The least is 150, the wish 250, both with 30 for gaps and padding; the last one takes what is left over.
  const Case cases[] = {
      {150, {20, 40, 60}, 80}, {200, {40, 60, 70}, 120}, {250, {60, 80, 80}, 160}, {300, {60, 80, 130}, 160}};
  RectTransform& rect = game.AddRect({0, 0}, {250, 50});
  rect.Owner().Add<HorizontalLayoutGroup>([](HorizontalLayoutGroup& g) {
    g.SetPadding({5, 2, 5, 8});
    g.SetSpacing(10);
  });
  RectTransform* elements[] = {&AddElement(rect.Owner(), {20, -1}, {60, 10}),
                               &AddElement(rect.Owner(), {40, -1}, {80, 60}),
                               &AddElement(rect.Owner(), {60, -1}, {80, -1}, {1, 1})};
  for (const Case& c : cases) {
    rect.SetSizeDelta({c.width, 50});
    Layout::Settle(rect);
    for (int i = 0; i < 3; ++i) EXPECT_FLOAT_EQ(elements[i]->Size().x, c.widths[i]) << c.width;
    EXPECT_FLOAT_EQ(InParent(*elements[2]).x, c.lastX + 5) << c.width;
  }
  // The last case still holds here. Height 50 less 2 above and 8 below leaves 40, so a wish for 10
  // is met and one for 60 is cut.
  EXPECT_EQ(InParent(*elements[0]), (Rect{5, 2, 60, 10}));
  EXPECT_EQ(InParent(*elements[1]).height, 40);  // no more than there is
  EXPECT_EQ(InParent(*elements[2]).height, 40);  // takes all

  // One element ignores the layout and another sleeps. Neither may leave a gap behind, so the
  // third starts right at the padding.
  elements[1]->Owner().Get<LayoutElement>()->SetIgnoresLayout(true);
  elements[0]->Owner().SetActive(false);
  game.Step(0.1f);
  EXPECT_FLOAT_EQ(InParent(*elements[2]).x, 5);
}

TEST_F(LayoutTest, SettlesChildrenBeforeParentsWithinOneCall) {
  RectTransform& list = game.AddRect({0, 0}, {300, 10});
  // The list leaves the height of its row alone and grows around it, and the row grows around its
  // text. Width thus comes down from the list and height goes back up, which needs the innermost
  // object settled first.
  list.Owner().Add<VerticalLayoutGroup>([](VerticalLayoutGroup& g) { g.SetControlsHeight(false); });
  list.Owner().Add<ContentSizeFitter>([](ContentSizeFitter& f) { f.SetFitsHeight(true); });
  SceneObject* row = Spawn("row", &list.Owner());  // fits itself around its text, which wraps
  row->Add<VerticalLayoutGroup>();
  row->Add<ContentSizeFitter>([](ContentSizeFitter& f) { f.SetFitsHeight(true); });
  Text* text = Spawn("text", row)->Add<Text>();
  text->SetText("one line");
  Layout::Settle(list);
  const float one = list.Size().y;
  EXPECT_NEAR(one, text->FontSize() * 1.2f, 1);
  text->SetText("this text is so long that it cannot stand in a single line any more");
  Layout::Settle(list);
  // With the width of 300 the long text takes three lines. A parent measured before its child
  // would still have the height of one.
  EXPECT_NEAR(list.Size().y, one * 3, 2);
  EXPECT_EQ(RectTransform::Of(*row)->Size().y, list.Size().y);
  EXPECT_EQ(text->Rectangle().Size(), list.Size());
}

TEST_F(LayoutTest, ComesToRestWhereTwoSetOneSize) {
  // Demands 300 on each pass, against the group above that wants to give 100, and counts how often
  // it is asked.
  struct Stubborn : Component, ILayoutController {
    void LayOut(int axis) override {
      ++calls;
      RectTransform::Of(Owner())->SetSize(axis, 300);
    }
    bool IsSelfController() const override { return true; }
    int calls = 0;
  };
  SceneObject* group = &game.AddRect({0, 0}, {100, 50}).Owner();
  // Each round puts a group on the current object and goes down to a new child. Afterwards the
  // variable names the innermost object, which lies within twelve groups and has none itself.
  for (int i = 0; i < 12; ++i) {
    group->Add<HorizontalLayoutGroup>();
    group = Spawn("group", group);
  }
  group->Add<LayoutElement>()->SetPreferredSize({300, 20});
  group->Add<ContentSizeFitter>()->SetFitsWidth(true);
  game.Step(0.1f);
  EXPECT_EQ(RectTransform::Of(*group)->Size().x, 100) << "the group knows the room";
  // Once it is out of the group's hands, its own fitter decides and gives it the 300 it prefers.
  group->Get<LayoutElement>()->SetIgnoresLayout(true);
  game.Step(0.1f);
  EXPECT_EQ(RectTransform::Of(*group)->Size().x, 300);

  group->Get<LayoutElement>()->SetIgnoresLayout(false);
  const auto* stubborn = group->Add<Stubborn>();
  game.Step(0.1f);
  // If each of the twelve groups doubled the passes, there would be 4096 calls. The limit of 100
  // catches such growth without fixing an exact number.
  EXPECT_LT(stubborn->calls, 100) << "however many groups lie around them";
}

TEST_F(LayoutTest, FillsAGridRowByRow) {
  RectTransform& rect = game.AddRect({0, 0}, {250, 100});
  auto* grid = rect.Owner().Add<GridLayoutGroup>([](GridLayoutGroup& g) {
    g.SetCellSize({70, 30});
    g.SetSpacing({10, 5});
  });
  rect.Owner().Add<ContentSizeFitter>([](ContentSizeFitter& f) { f.SetFitsHeight(true); });
  for (int i = 0; i < 5; ++i) AddElement(rect.Owner(), {-1, -1}, {-1, -1});
  Layout::Settle(rect);
  // Three cells of 70 with two gaps of 10 take 230 of the 250, and a fourth would not fit. Five
  // cells make two rows: 30 + 5 + 30 = 65. The fifth is second in its row, at x 80 and y 35.
  EXPECT_EQ(rect.Size(), glm::vec2(250, 65));
  EXPECT_EQ(InParent(*RectTransform::Of(*rect.Owner().Children()[4])), (Rect{80, 35, 70, 30}));
  grid->SetColumns(2);
  game.Step(0.1f);
  // Two columns make three rows: 3 * 30 + 2 * 5 = 100. The fifth cell now begins the third row, at
  // y 70.
  EXPECT_EQ(rect.Size(), glm::vec2(250, 100));
  EXPECT_EQ(InParent(*RectTransform::Of(*rect.Owner().Children()[4])), (Rect{0, 70, 70, 30}));
  grid->SetWideCellSize(glm::vec2(70, 40));
  game.Step(0.1f);
  Screen::Current() = {1920, 1080};
  game.Step(0.1f);
  // On a screen wider than high the other cell size counts: 3 * 40 + 2 * 5 = 130.
  EXPECT_EQ(rect.Size(), glm::vec2(250, 130));
}
