/*
 * Draws small scenes into a texture and checks the colours of its pixels. The fixture sets up the
 * runtime, an offscreen context, the device and a camera that looks straight down; a test adds
 * squares, calls Draw and reads places on the ground back through At. Draw collects the scene
 * anew, so a change made between two draws shows in the second. The later tests change the
 * device's quality or the cameras, and the longest one compares a device that has drawn many
 * frames with a fresh one.
 */
#include "engine/render/Device.h"

#include <gtest/gtest.h>

#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Appearance.h"
#include "engine/render/Camera.h"
#include "engine/render/Lights.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// A screen of 32 x 32 pixels. The camera looks down from 10 m on 8 x 8 m.
class DeviceTest : public testing::Test {
 protected:
  DeviceTest() {
    Screen::Current() = {32, 32};
    device.screen = &screen;
    device.quality.shadowSize = 256;
    // Without smoothing a pixel is either fully covered or not, so tests can compare exact
    // colours.
    device.quality.smoothEdges = false;
    camera = game.Spawn<Camera>([](Camera& c) {
      c.orthographic = true;
      c.orthographicSize = 4;
      c.farPlane = 20;
      c.clear = Clear::Color;
      c.background = {0, 0, 1};
    });
    camera->Owner().SetPosition({0, 10, 0});
    camera->Owner().SetEuler({90, 0, 0});
    unlit->SetShading(Shading::Unlit);
    unlit->SetMainColor({1, 0, 0});
  }
  /// A level square, by its middle and half its size.
  MeshRenderer* AddSquare(glm::vec3 at, float half, Ref<Material> material) {
    auto* renderer = game.Spawn<MeshRenderer>([&](MeshRenderer& r) {
      // This square is shared by every test object that shows it, so nothing may change it through
      // a renderer; tests that need to alter a mesh copy its data first.
      r.SetSharedMesh(const_cast<Mesh*>(&UnitSquare()));
      r.SetSharedMaterial(material);
    });
    renderer->Owner().SetPosition(at);
    renderer->Owner().SetEuler({90, 0, 0});
    // The square reaches from -1 to 1, so the scale is half the size.
    renderer->Owner().SetLocalScale(glm::vec3(half));
    return renderer;
  }
  void Draw() { device.Draw(RenderWorld::Current().SeeAll()); }
  /// At a place on the ground.
  Color32 At(float x, float z) {
    // 32 pixels over 8 m are 4 pixels per metre, counted from the corner at -4: x = 2 gives (2 +
    // 4) * 4 = 24. Both values must stay below 4, since 4 itself gives pixel 32, outside the
    // picture.
    return screen.At(static_cast<int>((x + 4) * 4), static_cast<int>((z + 4) * 4));
  }

  // Members are made in this order and destroyed in reverse, so the device goes before the context
  // it was made in.
  TestRuntime game;
  OffscreenContext context;
  Texture screen{32, 32};
  Device device;
  Camera* camera;
  std::shared_ptr<Material> unlit = Make<Material>();
};

constexpr Color32 kRed{255, 0, 0}, kBlue{0, 0, 255};

}  // namespace

TEST_F(DeviceTest, ShowsWhatStandsBeforeTheCamera) {
  // Off the middle on both axes, so a picture flipped in x or z would show red at one of the blue
  // places.
  AddSquare({2, 0, 2}, 1, unlit);
  Draw();
  EXPECT_EQ(At(2, 2), kRed);
  EXPECT_EQ(At(-2, 2), kBlue);
  EXPECT_EQ(At(2, -2), kBlue);
}

TEST_F(DeviceTest, MirroredThingsShowTheirFront) {
  MeshRenderer* square = AddSquare({2, 0, 2}, 1, unlit);
  // A negative scale turns the triangles' corners the other way round, which would make the front
  // look like a back if the device did not allow for it.
  square->Owner().SetLocalScale({-1, 1, 1});
  Draw();
  EXPECT_EQ(At(2, 2), kRed);
  square->Owner().SetLocalScale({1, 1, 1});
  Draw();
  EXPECT_EQ(At(2, 2), kRed);
  // Now the back faces the camera, and the background shows through.
  square->Owner().SetEuler({-90, 0, 0});
  Draw();
  EXPECT_EQ(At(2, 2), kBlue);
}

TEST_F(DeviceTest, TheSunCastsSoftShadows) {
  camera->clear = Clear::Color;
  game.Spawn<Sky>();
  game.Spawn<Sun>()->Owner().SetEuler({45, 90, 0});  // from the left
  const auto white = Make<Material>();
  AddSquare({0, 0, 0}, 4, white);
  // The light falls at 45 degrees towards +x, so a roof 2 m up that covers x from -2 to 0 shades
  // the ground from 0 to 2. The camera sees x = 1.3 in the shadow, beside the roof, and x = 3 in
  // full light.
  MeshRenderer* roof = AddSquare({-1, 2, 0}, 1, white);
  for (const int size : {256, 64}) {
    device.quality.movingShadowSize = size;
    Draw();
    EXPECT_LT(At(1.3f, 0).r + 40, At(3, 0).r) << size;
    EXPECT_GT(At(1.3f, 0).r, 60) << size;  // no shadow is black
  }
  roof->SetCastsShadows(false);
  Draw();
  EXPECT_NEAR(At(1.3f, 0).r, At(3, 0).r, 3);
}

/// The largest difference of a pixel's colours.
int Difference(const Texture& a, const Texture& b) {
  // Alpha is left out. Both textures must have the same size, because the loop counts the pixels
  // of the first.
  int most = 0;
  for (std::size_t i = 0; i < a.Pixels().size(); ++i) {
    const Color32 p = a.Pixels()[i], q = b.Pixels()[i];
    most = std::max({most, std::abs(p.r - q.r), std::abs(p.g - q.g), std::abs(p.b - q.b)});
  }
  return most;
}

TEST_F(DeviceTest, WhatRestsIsKeptUntilSomethingChanges) {
  auto* sky = game.Spawn<Sky>();
  auto* sun = game.Spawn<Sun>();
  sun->Owner().SetEuler({45, 90, 0});
  const auto yellow = Make<Material>();  // with more red than the screen can show
  yellow->SetMainColor({1, 0.6f, 0.3f});
  AddSquare({0, 0, 0}, 4, yellow);
  std::vector<std::shared_ptr<Mesh>> meshes;  // one for each, or a single call would draw them all
  std::vector<MeshRenderer*> roofs;
  for (int i = 0; i < 12; ++i) {
    meshes.push_back(Make<Mesh>());
    meshes[i]->Change() = UnitSquare().Data();
    // Four columns 1.8 m apart and three rows 2 m apart; i / 4 is a whole division, so roof 5
    // stands at x = -1.2, z = 0.
    roofs.push_back(AddSquare({i % 4 * 1.8f - 3, 1, i / 4 * 2 - 2}, 0.5f, yellow));
    roofs[i]->SetSharedMesh(meshes[i].get());
  }
  // Far outside the main camera's picture, for the second camera alone.
  AddSquare({100, 0, 0}, 1, yellow);
  auto* other = game.Spawn<Camera>([](Camera& c) {  // draws first, and sees only that one
    c.orthographic = true;
    c.depth = -1;
    c.farPlane = 20;
  });
  other->Owner().SetPosition({100, 10, 0});
  other->Owner().SetEuler({90, 0, 0});
  Draw();
  // The first frame has nothing kept yet, so its number of calls is what the resting frames are
  // measured against.
  const int calls = device.Calls();
  Texture upright(16, 32);
  const struct {
    const char* what;
    std::function<void()> change;
  } cases[] = {{"something moves",
                [&] {
                  roofs[5]->Owner().SetPosition({2.4f, 2, 0.9f});
                }},
               {"its colour changes",
                [&] {
                  PropertyBlock red;
                  red.SetColor(kColor, {1, 0, 0});
                  roofs[4]->SetProperties(red);
                }},
               {"its mesh changes", [&] { meshes[6]->Change().positions[0] *= 2.5f; }},
               {"something goes", [&] { roofs[2]->Owner().SetActive(false); }},
               {"the sun moves",
                [&] {
                  sun->Owner().SetEuler({50, 200, 0});
                }},
               {"the sky darkens", [&] { sky->strength *= 0.5f; }},
               {"the camera moves",
                [&] {
                  camera->Owner().SetPosition({0.5f, 10, 0});
                }},
               {"coarser shadows", [&] { device.quality.shadowSize = 64; }},
               {"a picture of another size", [&] {
                  Screen::Current() = {16, 32};
                  device.screen = &upright;
                }}};
  // The changes add up: each case starts from the scene, quality and screen that the one before
  // left behind.
  for (const auto& [what, change] : cases) {
    // Enough still frames for the device to keep what rests. The twelve roofs have a mesh each and
    // cannot share calls, so keeping them must save more than 8.
    for (int i = 0; i < 40; ++i) Draw();
    EXPECT_LT(device.Calls(), calls - 8) << what;
    // This has to be a copy, as the next Draw writes into the same texture.
    const std::vector<Color32> before = device.screen->Pixels();
    change();
    Draw();
    EXPECT_NE(device.screen->Pixels(), before) << what;

    Texture other(Screen::Current().width, Screen::Current().height);
    // A device without a past has nothing kept that could be out of date, so its picture shows
    // what the other one should look like.
    Device anew;
    anew.quality = device.quality;
    anew.screen = &other;
    anew.Draw(RenderWorld::Current().SeeAll());
    EXPECT_LE(Difference(*device.screen, other), 16) << what;

    roofs[0]->Owner().SetPosition(roofs[0]->Owner().Position() + glm::vec3(0, 0.3f, 0));
    for (int i = 0; i < 40; ++i) {  // its shadow goes over what is kept
      // The roof moves in every frame, 0.4 m in all, so it never comes to rest while the others
      // do.
      roofs[0]->Owner().SetPosition(roofs[0]->Owner().Position() + glm::vec3(0.01f, 0, 0));
      Draw();
    }
    anew.Draw(RenderWorld::Current().SeeAll());
    // Where it touches the shadow of another roof, their soft edges are mixed otherwise.
    EXPECT_LE(Difference(*device.screen, other), 25) << what << ", then another";
  }
}

TEST_F(DeviceTest, CamerasShareTheScreen) {
  AddSquare({0, 0, 0}, 1, unlit);
  // Half of the screen is 16 x 32 pixels, still 4 per metre, so the square lies around pixel (8,
  // 16).
  camera->viewport = {0, 0, 0.5f, 1};
  auto* right = game.Spawn<Camera>([](Camera& c) {
    c.viewport = {0.5f, 0, 0.5f, 1};
    c.clear = Clear::Color;
    c.background = {0, 1, 0};
  });
  // It is not turned down and floats 100 m up, so it sees nothing but its own background.
  right->Owner().SetPosition({0, 100, 0});
  Draw();
  EXPECT_EQ(screen.At(8, 16), kRed);
  EXPECT_EQ(screen.At(1, 1), kBlue);
  EXPECT_EQ(screen.At(24, 16), (Color32{0, 255, 0}));

  // One that draws over the others keeps what it does not cover.
  right->viewport = {0, 0, 1, 1};
  right->clear = Clear::Depth;
  // The higher depth makes it draw last; clearing the depth alone leaves the colours of the first
  // camera in place.
  right->depth = 1;
  Draw();
  EXPECT_EQ(screen.At(8, 16), kRed);
}

TEST_F(DeviceTest, ACameraDrawsOnATextureThatOthersShow) {
  Texture mirror(8, 8);
  MeshRenderer* square = AddSquare({0, 0, 0}, 1, unlit);
  // 8 pixels for 8 m: the square from -1 to 1 covers the four pixels in the middle, 3 and 4 on
  // each axis.
  camera->DrawTo(mirror);
  EXPECT_EQ(mirror.At(4, 4), kRed);
  EXPECT_EQ(mirror.At(0, 0), kBlue);

  const auto shows = Make<Material>();
  shows->SetShading(Shading::Unlit);
  shows->SetMainTexture(&mirror);
  square->SetSharedMaterial(shows);
  // The square now fills the view, so one pixel of the mirror takes up 4 x 4 on the screen.
  square->Owner().SetLocalScale(glm::vec3(4));
  Draw();
  EXPECT_EQ(At(0, 0), kRed);
  EXPECT_EQ(At(3, 3), kBlue);

  // Without smoothing a single pixel keeps its exact colour when enlarged. Index 36 is 4 * 8 + 4,
  // so column 4 of row 4, which shows at x and z from 0 to 1.
  mirror.smooth = false;
  mirror.Change()[36] = {0, 255, 0};  // its middle; the rest stays as it was drawn
  Draw();
  EXPECT_EQ(At(0.5f, 0.5f), (Color32{0, 255, 0}));
  EXPECT_EQ(At(3, 3), kBlue);
}

TEST_F(DeviceTest, ASurfaceLosesItsSecondColourFromOneEndOrBoth) {
  const auto bark = Make<Material>();
  bark->SetShading(Shading::Unlit);
  bark->SetBlendColor({0, 1, 0});
  MeshRenderer* log = AddSquare({0, 0, 0}, 4, bark);
  PropertyBlock block;
  // At one half, the second colour remains on the left half of the square, and the white main
  // colour shows on the right.
  block.SetFloat(kBlend, 0.5f);
  log->SetProperties(block);
  Draw();
  EXPECT_EQ(At(-2, 0), (Color32{0, 255, 0}));
  EXPECT_EQ(At(2, 0), (Color32{255, 255, 255}));
  // The block still holds the blend of one half, which now eats in from both sides and leaves the
  // middle.
  block.SetFloat(kBlendFromBothEnds, 1);
  log->SetProperties(block);
  Draw();
  EXPECT_EQ(At(-3.5f, 0), (Color32{255, 255, 255}));
  EXPECT_EQ(At(3.5f, 0), (Color32{255, 255, 255}));
  EXPECT_EQ(At(0, 0), (Color32{0, 255, 0}));
}

TEST_F(DeviceTest, RawWoodShowsItsSecondColour) {
  const auto paint = Make<Material>();
  paint->SetShading(Shading::Unlit);
  paint->SetBlendColor({0, 1, 0});
  MeshRenderer* wall = AddSquare({0, 0, 0}, 4, paint);
  PropertyBlock block;
  for (const float rawness : {0.0f, 1.0f}) {
    block.SetFloat(kRawness, rawness);
    wall->SetProperties(block);
    Draw();
    EXPECT_EQ(At(0, 0), rawness > 0 ? (Color32{0, 255, 0}) : (Color32{255, 255, 255}));
  }
}

TEST_F(DeviceTest, SmoothEdgesAndSeveralSamplesMixNeighbours) {
  MeshRenderer* square = AddSquare({0, 0, 0}, 2.2f, unlit);
  // Turned by 20 degrees, the edges cut across pixels instead of running along them.
  square->Owner().SetEuler({90, 20, 0});
  const auto mixed = [this] {
    Draw();
    int count = 0;
    // Red on blue: a red value strictly between 0 and 255 can only come from mixing the two.
    for (const Color32 pixel : screen.Pixels()) count += pixel.r > 0 && pixel.r < 255;
    return count;
  };
  EXPECT_EQ(mixed(), 0);
  device.quality.smoothEdges = true;
  EXPECT_GT(mixed(), 10);
  // Switched off again, so that the samples have to do the mixing alone.
  device.quality.smoothEdges = false;
  device.quality.samples = 4;
  EXPECT_GT(mixed(), 10);
}

TEST_F(DeviceTest, ACoarserWorldFillsTheSameScreen) {
  AddSquare({2, 0, 2}, 1, unlit);
  for (const float resolution : {1.0f, 0.5f}) {
    device.quality.resolution = resolution;
    Draw();
    EXPECT_EQ(At(2, 2), kRed) << resolution;
    EXPECT_EQ(At(-3.9f, -3.9f), kBlue) << resolution;
    EXPECT_EQ(At(3.9f, 3.9f), kBlue) << resolution;
    int mixed = 0;
    for (const Color32 pixel : screen.Pixels()) mixed += pixel.r > 0 && pixel.r < 255;
    // The square's edges lie on pixel borders at both resolutions, 20 and 28 of 32 or 10 and 14 of
    // 16, so mixed pixels come from enlarging the picture.
    EXPECT_EQ(mixed > 0, resolution < 1);
  }
}

TEST_F(DeviceTest, AnEffectSoftensTheFinishedPicture) {
  AddSquare({0, 0, 0}, 2, unlit);
  const auto effect = Make<Material>();
  camera->effect = effect.get();
  for (const float pixels : {0.0f, 2.0f}) {
    // The width is meant for a picture of 1080 pixels; 2 pixels out of 32 make 67.5.
    effect->SetFloat(kWidth, pixels * 1080 / 32);
    Draw();
    const bool isSoft = pixels > 0;
    for (const glm::vec2 way : {glm::vec2(1, 0), glm::vec2(0, 1), glm::vec2(-1, 0), glm::vec2(0, -1)}) {
      // The square ends at 2 m, so 2.3 m lands on the second pixel outside it on each side, which
      // is plain blue unless the effect spreads the red.
      const Color32 outside = At(way.x * 2.3f, way.y * 2.3f);
      EXPECT_EQ(outside.r > 20 && outside.b > 20, isSoft) << way.x << ", " << way.y;
    }
    EXPECT_GT(At(0, 0).r, 230);
    EXPECT_EQ(At(-3.9f, 3.9f), kBlue) << "far from it, nothing changes";
  }
}
