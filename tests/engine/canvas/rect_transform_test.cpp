/*
 * Checks where rectangles end up from their anchors, pivots, positions and sizes, and how canvases
 * scale to a screen or a camera's view. Most tests set a few of these values and compare the
 * resulting place on the screen, taken from the world corners. On the upright screen of 1080 x
 * 1920 the middle is (540, 960), from which the expected numbers follow. Where the screen is
 * exchanged, a frame must pass before the new places hold.
 */
#include "engine/canvas/RectTransform.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/content/Instantiate.h"
#include "engine/render/Camera.h"
#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

/// Where a rectangle lies on the screen.
Rect OnScreen(const RectTransform& rect) {
  // Corners 0 and 2 lie opposite each other, lower left and upper right, which is enough for a
  // rectangle that is not turned.
  const auto corners = rect.WorldCorners();
  return Rect::Between(glm::vec2(corners[0]), glm::vec2(corners[2]));
}

}  // namespace

TEST(RectTransform, LiesBetweenItsAnchors) {
  struct Case {
    glm::vec2 anchorMin, anchorMax, pivot, position, size;
    Rect expected;  // in a parent of 200 x 100 at (440, 910)
  };
  // In the second case the anchor is the parent's upper left corner (440, 1010). The offset (5,
  // -5) puts the pivot at (445, 1005), and as the pivot is the top left, the lower edge lies at
  // 995. In the third the anchors span the whole parent, so the size is what is added to 200 x
  // 100, giving 180 x 90.
  const Case cases[] = {
      {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0}, {20, 10}, {530, 955, 20, 10}},
      {{0, 1}, {0, 1}, {0, 1}, {5, -5}, {20, 10}, {445, 995, 20, 10}},
      {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -10}, {450, 915, 180, 90}},
      {{0, 0}, {0.5f, 0}, {1, 0}, {0, 0}, {0, 30}, {440, 910, 100, 30}},
  };
  TestCanvas game;
  SceneObject* parent = &game.AddRect({0, 0}, {200, 100}).Owner();
  for (const Case& c : cases) {
    RectTransform& rect = game.AddRect({0, 0}, {100, 100}, parent);
    rect.SetAnchorMin(c.anchorMin);
    rect.SetAnchorMax(c.anchorMax);
    rect.SetPivot(c.pivot);
    rect.SetAnchoredPosition(c.position);
    rect.SetSizeDelta(c.size);
    EXPECT_EQ(OnScreen(rect), c.expected);
  }
}

TEST(RectTransform, OffsetsMoveOneCornerAndKeepTheOther) {
  TestCanvas game;
  RectTransform& rect = game.AddRect({10, 20}, {100, 50});
  // With the pivot away from the middle, moving one corner must change position and size by
  // different amounts. The place is noted after this, since a new pivot shifts the rectangle.
  rect.SetPivot({0.25f, 1});
  const Rect before = OnScreen(rect);
  rect.SetOffsetMin(rect.OffsetMin() + glm::vec2(10, 5));
  EXPECT_EQ(OnScreen(rect), Rect::Between(before.Position() + glm::vec2(10, 5), before.Max()));
  rect.SetOffsetMax(rect.OffsetMax() - glm::vec2(20, 15));
  EXPECT_EQ(OnScreen(rect),
            Rect::Between(before.Position() + glm::vec2(10, 5), before.Max() - glm::vec2(20, 15)));
  // Drops the offsets and the odd pivot's effect alike: the rectangle covers the whole canvas.
  rect.Fill();
  EXPECT_EQ(OnScreen(rect), (Rect{0, 0, 1080, 1920}));
}

TEST(RectTransform, FollowsItsParentAndWhoeverMovesItsObject) {
  TestCanvas game;
  RectTransform& parent = game.AddRect({0, 0}, {200, 100});
  RectTransform& rect = game.AddRect({0, 0}, {20, 20}, &parent.Owner());
  rect.SetAnchorMin({1, 1});
  rect.SetAnchorMax({1, 1});
  int told = 0;
  struct Listener : Object {
    int& count;
    explicit Listener(int& c) : count(c) {}
    void Hear() { ++count; }
  } listener(told);
  parent.SizeChanged.Add<&Listener::Hear>(&listener);

  // The anchor is the parent's upper right corner, (100, 50) from its middle. Setting the object
  // to (90, 40) therefore has to read back as (-10, -10).
  rect.Owner().SetLocalPosition({90, 40, 3});  // as a tween does
  EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(-10, -10));
  // The corner moves from 100 to 150, so the child follows to 140 and keeps its distance of 10.
  // The z of 3 is not touched. The listener hears once, for this change and not for the child's
  // move.
  parent.SetSizeDelta({300, 100});
  EXPECT_EQ(rect.Owner().LocalPosition(), glm::vec3(140, 40, 3));
  EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(-10, -10));
  EXPECT_EQ(told, 1);

  // The place in the world stays: (540, 960) plus (140, 40) is (680, 1000). The anchor is now the
  // canvas corner (1080, 1920), which makes the anchored position (-400, -920).
  rect.Owner().SetParent(&game.canvas->Owner());
  EXPECT_EQ(rect.Owner().Position(), glm::vec3(680, 1000, 3));
  EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(-400, -920));
}

TEST(RectTransform, KnowsItsSizeWhileItsObjectSleeps) {
  TestCanvas game;
  // Spawned inactive, so the size has to come out right without the object ever having been awake.
  SceneObject* popup = Spawn("popup", &game.canvas->Owner(), false);
  auto* rect = popup->Add<RectTransform>([](RectTransform& r) {
    r.SetAnchorMin({0, 0});
    r.SetAnchorMax({1, 1});
    r.SetSizeDelta({-80, 0});
  });
  EXPECT_EQ(rect->Size(), glm::vec2(1000, 1920));
  const RectTransform& panel = game.AddRect({0, 0}, {500, 300});
  // The copy measures itself against its new parent: 500 - 80 = 420, with the full height of 300.
  EXPECT_EQ(RectTransform::Of(*Instantiate(*popup, &panel.Owner()))->Size(), glm::vec2(420, 300));
}

TEST(RectTransform, IsCopiedWithWhatItHasOnOtherScreens) {
  TestCanvas game;
  RectTransform& rect = game.AddRect({10, 20}, {100, 50});
  // Empty values keep what the upright screen has, so the anchors and pivot stay in the middle. On
  // 1920 x 1080 that gives 960 + 5 - 15 = 950 and 540 + 5 - 15 = 530.
  rect.SetWide({.anchorMin = {},
                .anchorMax = {},
                .pivot = {},
                .anchoredPosition = glm::vec2(5, 5),
                .sizeDelta = glm::vec2(30, 30)});
  Screen::Current() = {1920, 1080};
  game.Step(0.1f);
  RectTransform* copy = RectTransform::Of(*Instantiate(rect.Owner(), &game.canvas->Owner()));
  EXPECT_EQ(OnScreen(*copy), (Rect{950, 530, 30, 30}));
  Screen::Current() = {1080, 1920};
  game.Step(0.1f);
  // Back upright, the copy uses its first values again: 540 + 10 - 50 = 500 and 960 + 20 - 25 =
  // 955.
  EXPECT_EQ(OnScreen(*copy), (Rect{500, 955, 100, 50}));
}

TEST(Canvas, HasOneScaleForEveryScreen) {
  struct Case {
    Screen screen;
    float scale;
    glm::vec2 size;
  };
  // The scale fits the smaller of two ratios, short side to 1080 and long side to 1920. For 1536 x
  // 2048 these are about 1.42 and 1.07, so the second holds and the canvas is 1440 units wide.
  const Case cases[] = {{{1080, 1920}, 1, {1080, 1920}},
                        {{1920, 1080}, 1, {1920, 1080}},
                        {{1080, 2400}, 1, {1080, 2400}},
                        {{1536, 2048}, 2048 / 1920.0f, {1440, 1920}},
                        {{540, 960}, 0.5f, {1080, 1920}}};
  TestCanvas game;
  RectTransform& corner = game.AddRect({0, 0}, {100, 100});
  corner.SetAnchorMin({1, 0});
  corner.SetAnchorMax({1, 0});
  corner.SetPivot({1, 0});
  // Moves the rectangle from the lower right corner to the lower left on wide screens, while its
  // position and size stay as they are.
  corner.SetWide({.anchorMin = glm::vec2(0, 0),
                  .anchorMax = glm::vec2(0, 0),
                  .pivot = glm::vec2(0, 0),
                  .anchoredPosition = {},
                  .sizeDelta = {}});
  for (const Case& c : cases) {
    Screen::Current() = c.screen;
    game.Step(0.1f);
    EXPECT_FLOAT_EQ(game.canvas->ScaleFactor(), c.scale);
    EXPECT_TRUE(Near(RectTransform::Of(game.canvas->Owner())->Size(), c.size, 0.01f));
    const Rect seen = OnScreen(corner);
    // Measures the gap to the edge the rectangle should touch: the left one on a wide screen,
    // otherwise the right one.
    EXPECT_NEAR(c.screen.width > c.screen.height ? seen.x : seen.xMax() - static_cast<float>(c.screen.width),
                0, 0.01f);
    EXPECT_NEAR(seen.width, 100 * c.scale, 0.01f);
  }
}

TEST(Canvas, FillsTheViewOfItsCamera) {
  TestCanvas game;
  auto* camera = game.Spawn<Camera>();
  // A tilted camera away from the origin, so a canvas that ignored the camera's pose would miss
  // the expected points.
  camera->Owner().SetPose({5, 3, 1}, FromEuler({20, 70, 0}));
  game.canvas->SetCamera(camera);
  game.canvas->SetPlaneDistance(10);
  game.canvas->SetMode(CanvasMode::Camera);
  RectTransform& rect = game.AddRect({100, 200}, {80, 40});
  game.Step(0.1f);
  // The lower left corner is 100 - 40 = 60 right of the middle and 200 - 20 = 180 above it. Its
  // depth is the plane distance.
  const glm::vec3 low = camera->WorldToScreen(rect.WorldCorners()[0]);
  EXPECT_NEAR(low.x, 540 + 60, 0.1f);
  EXPECT_NEAR(low.y, 960 + 180, 0.1f);
  EXPECT_NEAR(low.z, 10, 0.001f);
  // The point is the middle of the rectangle, but without a graphic there is nothing to hit.
  EXPECT_EQ(Canvas::HitAt({640, 1160}), nullptr);
  rect.Owner().Add<Image>();
  EXPECT_EQ(Canvas::HitAt({640, 1160}), rect.graphic);
  // The right edge lies at 640 + 40 = 680.
  EXPECT_EQ(Canvas::HitAt({685, 1160}), nullptr);
  Destroy(&camera->Owner());  // without one it lies over the screen
  game.Step(0.1f);
  EXPECT_EQ(Canvas::HitAt({640, 1160}), rect.graphic);
}
