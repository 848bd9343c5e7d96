#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Device.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/PictureExtensions.h"
#include "utility/presentation/RenderUtils.h"
#include "utility/presentation/TextureFiles.h"

using namespace engine;
using namespace ElbrinExtra;

TEST(PictureExtensions, MeasuresSprites) {
  Texture texture(100, 50);
  Sprite sprite;
  sprite.texture = &texture;
  sprite.rect = {25, 10, 50, 20};
  sprite.pixelsPerUnit = 10;
  EXPECT_EQ(ObjectExtensions::LocalTextureRect(sprite), (Rect{0.25f, 0.2f, 0.5f, 0.4f}));
  EXPECT_EQ(ObjectExtensions::ObjectSize(sprite), glm::vec2(5, 2));
}

TEST(PictureExtensions, TheCameraSeesTheSameCornersInBothProjections) {
  TestRuntime game;
  Screen::Current() = {200, 100};
  auto* camera = game.Spawn<Camera>();
  camera->Owner().SetPosition({1, 0, 0});
  camera->fieldOfView = 90;
  camera->orthographicSize = 10;
  for (const bool orthographic : {false, true}) {
    camera->orthographic = orthographic;
    const auto corners = ObjectExtensions::GetWorldCorners(*camera, 10);
    const glm::vec3 expected[] = {{-19, -10, 10}, {-19, 10, 10}, {21, 10, 10}, {21, -10, 10}};
    for (std::size_t i = 0; i < 4; ++i) EXPECT_TRUE(Near(corners[i], expected[i], 1e-3f));
  }
}

TEST(PictureExtensions, TakesAPictureOfACamerasPartOfTheScreen) {
  TestRuntime game;
  const OffscreenContext context;
  const Device device;
  Screen::Current() = {16, 8};
  auto* camera = game.Spawn<Camera>([](Camera& c) {
    c.viewport = {0.5f, 0, 0.5f, 0.5f};
    c.clear = Clear::Color;
    c.background = {0, 1, 0, 0};
  });
  const auto picture = ObjectExtensions::RenderToTexture2D(*camera);
  EXPECT_EQ(picture->Width(), 8);
  EXPECT_EQ(picture->Pixels(), std::vector<Color32>(32, {0, 255, 0, 255}));
  EXPECT_FALSE(camera->target);
}

TEST(TextureFiles, KeepsPicturesAndSprites) {
  TestRuntime game;
  Texture texture(4, 4);
  texture.Change()[9] = {1, 2, 3, 255};  // x = 1, y = 2
  Sprite sprite;
  sprite.texture = &texture;
  sprite.rect = {1, 2, 2, 2};
  ASSERT_TRUE(FileUtils::SpriteToFile(sprite, game.folder / "sprite.png"));
  const auto read = FileUtils::FileToTexture(game.folder / "sprite.png");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Width(), 2);
  EXPECT_EQ(read->At(0, 0), (Color32{1, 2, 3, 255}));

  EXPECT_FALSE(FileUtils::FileToTexture(game.folder / "missing.png"));
  EXPECT_TRUE(game.log.empty());
  WriteFile(game.folder / "text.png", "no image");
  EXPECT_FALSE(FileUtils::FileToTexture(game.folder / "text.png"));
  EXPECT_TRUE(game.HasLogged("no image"));
}

TEST(RenderUtils, SharesOneBlock) {
  TestRuntime game;
  EXPECT_EQ(&RenderUtils::MPB(), &RenderUtils::MPB());
}
