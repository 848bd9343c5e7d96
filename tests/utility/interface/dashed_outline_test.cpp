#include <gtest/gtest.h>

#include "tests/Near.h"
#include "tests/engine/canvas/TestCanvas.h"
#include "utility/interface/RoundedRect.h"
#include "utility/interface/UIDashedOutline.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(RoundedRect, IsWalkedClockwiseFromItsTop) {
  const RoundedRect rect({-100, -50}, {100, 50}, 80);
  EXPECT_EQ(rect.roundCorner, 50);
  EXPECT_EQ(rect.StraightHeight(), 0);
  EXPECT_NEAR(rect.Circumference(), 4 * 50 * 1.5708f + 200, 0.01f);
  const struct {
    float at;
    glm::vec2 point, direction;
  } cases[] = {{0, {0, 50}, {1, 0}},
               {0.25f, {100, 0}, {0, -1}},
               {0.5f, {0, -50}, {-1, 0}},
               {-0.25f, {-100, 0}, {0, 1}},
               {1.25f, {100, 0}, {0, -1}}};
  for (const auto& c : cases) {
    const auto [point, direction] = rect.GetPoint(c.at, true);
    EXPECT_TRUE(Near(point, c.point, 0.01f)) << c.at;
    EXPECT_TRUE(Near(direction, c.direction, 0.01f)) << c.at;
  }
  const float corner = 0.125f;  // of this one, the middle of an arc
  const RoundedRect circle({0, 0}, {20, 20}, 10);
  EXPECT_TRUE(Near(circle.GetPoint(corner, false).point, glm::vec2(10 + 7.0711f), 0.01f));
  EXPECT_TRUE(Near(circle.GetPoint(7, false).point, circle.GetPoint(0, false).point, 0.01f));
}

TEST(UIDashedOutline, DrawsItsDots) {
  TestCanvas game;
  auto* ring = game.AddRect({0, 0}, {200, 100}).Owner().Add<UIDashedOutline>();
  const auto dots = [&] {
    ring->Changed();
    game.Step(0.1f);
    return game.canvas->GetDrawing().quads;
  };
  EXPECT_EQ(dots().size(), 20u);
  ring->useDotSpacing = true;
  EXPECT_EQ(dots().size(), 20u);  // 600 around, 30 for each
  const Quad before = dots().front();
  ring->rotationSpeed = 60;
  ring->rotationInCircumference = true;
  game.Step(0.1f);
  EXPECT_TRUE(
      Near(game.canvas->GetDrawing().quads.front().corners[0], before.corners[0] + glm::vec2(6, 0), 1));
  ring->dotSize = {10, 0};
  EXPECT_EQ(dots().size(), 0u);
}
