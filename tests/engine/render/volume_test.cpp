/*
 * Checks the size limits of a volume texture and draws one offscreen, comparing the brightness of
 * the pixels with calculated values. The second test keeps one scene and changes it between draws,
 * so each expectation builds on the state left by those before it: first the light alone, then a
 * wall within and before it, then a light of short range.
 */
#include "engine/render/VolumeTexture.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/VolumeRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

TEST(VolumeTexture, HasCellsInEveryDirectionButNotWithoutEnd) {
  TestRuntime game;
  VolumeTexture map({2, 3, 4});
  EXPECT_EQ(map.Cells().size(), 24u);
  map.Change()[map.IndexOf(1, 2, 3)] = 7;
  EXPECT_EQ(map.Cells().back(), 7);
  EXPECT_THROW(VolumeTexture({0, 1, 1}), std::invalid_argument);
  EXPECT_THROW(VolumeTexture({1, 1, 100000}), std::invalid_argument);
}

/// A cube of light, 2 m wide, around the middle of 8 x 8 m that a camera sees from 10 m.
TEST(VolumeRenderer, AddsLightToWhatIsBehindIt) {
  TestRuntime game;
  const OffscreenContext context;
  Screen::Current() = {32, 32};
  Texture screen(32, 32);
  Device device;
  device.screen = &screen;
  device.quality.smoothEdges = false;
  auto* camera = game.Spawn<Camera>([](Camera& c) {
    c.orthographic = true;
    c.orthographicSize = 4;
    c.farPlane = 20;
    c.clear = Clear::Color;
    c.background = {0.2f, 0.2f, 0.2f};
  });
  camera->Owner().SetPosition({0, 0, -10});
  VolumeTexture map;
  map.Change() = {255};
  auto* light = game.Spawn<VolumeRenderer>([&map](VolumeRenderer& v) {
    v.map = &map;
    // Stretches the map's range of 0 to 1 to 2 m and then moves it, so it covers -1 to 1 on each
    // axis.
    v.mapToWorld = glm::translate(glm::mat4(1), glm::vec3(-1)) * glm::scale(glm::mat4(1), glm::vec3(2));
    v.color = {1, 0.5f, 0, 0.1f};
  });
  // Draws anew at every call and averages 4 x 4 pixels. The view is 8 m over 32 pixels, so the
  // cube covers pixels 12 to 19: a block from 14 lies inside, one from 4 outside.
  const auto meanAt = [&](int x, int y) {
    device.Draw(RenderWorld::Current().SeeAll());
    glm::vec3 sum(0);
    for (int i = 0; i < 16; ++i) {
      const Color32 pixel = screen.At(x + i % 4, y + i / 4);
      sum += glm::vec3(pixel.r, pixel.g, pixel.b) / 16.0f;
    }
    return sum;
  };
  const glm::vec3 lit = meanAt(14, 14);
  EXPECT_NEAR(lit.r, 51 + 51, 2);  // a tenth for each of two metres
  EXPECT_NEAR(lit.g, 51 + 25.5f, 2);
  EXPECT_NEAR(lit.b, 51, 0.1f);
  EXPECT_NEAR(meanAt(4, 4).r, 51, 0.1f);

  // A wall through its middle leaves half of it, one before it nothing.
  auto* wall = game.Spawn<MeshRenderer>([](MeshRenderer& r) {
    r.SetSharedMesh(const_cast<Mesh*>(&UnitSquare()));
    r.OwnMaterial().SetShading(Shading::Unlit);
    r.OwnMaterial().SetMainColor({0, 0, 0});
  });
  wall->Owner().SetLocalScale(glm::vec3(4));
  // Only the metre before the black wall still counts: 0.1 * 255 = 25.5.
  EXPECT_NEAR(meanAt(14, 14).r, 25.5f, 3);
  wall->Owner().SetPosition({0, 0, -2});
  EXPECT_NEAR(meanAt(14, 14).r, 0, 0.1f);
  wall->SetEnabled(false);
  light->source = {0, 0, -1};
  light->range = 0.1f;
  EXPECT_NEAR(meanAt(14, 14).r, 51, 2);  // nearly all of it is too far from its source
}
