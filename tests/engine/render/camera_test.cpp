/*
 * Checks how a camera turns points of the world into places on the screen and back, and which
 * camera counts as the main one. The results hang on the screen's size, so the tests that measure
 * set it first.
 */
#include "engine/render/Camera.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using namespace engine;

TEST(Camera, FindsPointsOnTheScreenAndBack) {
  TestRuntime game;
  Screen::Current() = {200, 100};
  auto* camera = game.Spawn<Camera>();
  camera->Owner().SetPose({1, 2, 3}, FromEuler({20, 130, 0}));
  camera->viewport = {0.5f, 0, 0.5f, 1};
  camera->shift = {0.1f, 0.3f};
  for (const bool orthographic : {false, true}) {
    camera->orthographic = orthographic;
    // The viewport covers x from 100 to 200, so these are its corner, its middle and its last
    // pixel, at three depths.
    for (const glm::vec3 point : {glm::vec3(100, 0, 5), glm::vec3(150, 50, 1), glm::vec3(199, 99, 80)}) {
      EXPECT_TRUE(Near(camera->WorldToScreen(camera->ScreenToWorld(point)), point, 2e-3f));
      const Ray ray = camera->ScreenRay(glm::vec2(point));
      const glm::vec3 there = camera->ScreenToWorld(point);
      // The cross product is zero when the point lies on the ray's line, at whatever distance.
      EXPECT_NEAR(glm::length(glm::cross(there - ray.origin, ray.direction)), 0, 2e-3);
    }
  }
}

TEST(Camera, SeesItsFieldOfViewFromBottomToTop) {
  TestRuntime game;
  Screen::Current() = {400, 200};
  auto* camera = game.Spawn<Camera>();
  // At 90 degrees half the height equals the distance, 10 at z = 10, and the 2:1 screen makes half
  // the width 20.
  camera->fieldOfView = 90;
  EXPECT_TRUE(Near(camera->WorldToViewport({0, 10, 10}), {0.5f, 1, 10}, 2e-3f));
  EXPECT_TRUE(Near(camera->WorldToViewport({-20, 0, 10}), {0, 0.5f, 10}, 2e-3f));
  camera->orthographic = true;
  camera->orthographicSize = 5;
  EXPECT_TRUE(Near(camera->WorldToScreen({10, -5, 7}), {400, 0, 7}, 2e-3f));
}

TEST(Camera, MainIsTheFirstThatDrawsOnTheScreen) {
  TestRuntime game;
  EXPECT_EQ(Camera::Main(), nullptr);
  Texture texture(4, 4);
  auto* other = game.Spawn<Camera>([](Camera& c) { c.depth = 2; });
  game.Spawn<Camera>([&](Camera& c) {
    c.depth = -1;
    c.target = &texture;
  });
  auto* first = game.Spawn<Camera>();
  EXPECT_EQ(Camera::Main(), first);
  first->SetEnabled(false);
  EXPECT_EQ(Camera::Main(), other);
}
