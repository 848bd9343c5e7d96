#include <gtest/gtest.h>

#include "engine/canvas/Pictures.h"
#include "engine/content/Content.h"
#include "engine/physics/MeshCollider.h"
#include "engine/platform/Files.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "model/values/ScriptableValue.h"
#include "screens/developer/TestScenes.h"
#include "screens/developer/TextureTools.h"
#include "screens/developer/Watcher.h"
#include "tests/Ear.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/FileUtils.h"

using ElbrinExtra::DataArchitecture::ScriptableString;
using engine::Content;

TEST(TextureTools, GiveRenderersTheirValues) {
  TestRuntime game;
  auto* sprite = game.Spawn<engine::SpriteRenderer>();
  sprite->Owner().SetLocalScale({3, 2, 1});
  sprite->Owner().Add<TexTilingMatchScale>();
  sprite->Owner().Add<Blur>([](Blur& blur) { blur.width = 4; });
  game.Step(0.1f);
  EXPECT_EQ(sprite->Properties().GetVector(engine::kTexturePlace), glm::vec4(3, 1, 0, 0));
  EXPECT_EQ(sprite->Properties().GetFloat("_Width"), 4);
}

TEST(TextureDestroy, FreesPicturesUpToTheFirstThatIsNone) {
  TestRuntime game;
  game.Spawn<Executor>();
  const auto make = [](const char* name) {
    return Content::Current().Make<engine::Texture>([name](auto& one) { one.SetName(name); });
  };
  const engine::Ref<engine::Texture> first = make("oak"), second = make("pine"), third = make("larch");
  auto* sprite = Content::Current().Make<engine::Sprite>([&](engine::Sprite& one) {
    one.texture = second;
    one.SetName("tree");
  });
  auto* text = Content::Current().Make<ScriptableString>([](ScriptableString& one) { one.SetName("words"); });
  auto* frees = game.Spawn<TextureDestroy>();
  frees->assets = {first, sprite, text, third};
  frees->DestroyIn5Seconds();
  game.Run(4.5);
  EXPECT_TRUE(first);
  game.Run(1);
  EXPECT_FALSE(first || second);
  EXPECT_TRUE(third);
  EXPECT_TRUE(game.HasLogged("Asset is null"));
  EXPECT_TRUE(game.HasLogged("After Destroy: tree,words,larch"));
}

TEST(OnMeshDrawer, PaintsWhereItsLineMeetsTheMesh) {
  TestRuntime game;
  engine::Mesh square;
  engine::MeshData& data = square.Change();
  data.positions = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}};
  data.texCoords[0] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  data.triangles = {{0, 1, 2, 0, 2, 3}};
  engine::Texture texture(10, 10);
  engine::Material material;
  material.SetMainTexture(&texture);
  auto* wall = game.Spawn<engine::MeshRenderer>();
  wall->SetSharedMaterial(&material);
  wall->Owner().Add<engine::MeshCollider>()->SetSharedMesh(&square);
  auto* painter = game.Spawn<OnMeshDrawer>([](OnMeshDrawer& one) {
    one.PixelsSize = 4;
    one.point1 = engine::Spawn("from");
    one.point2 = engine::Spawn("to");
    one.target = engine::Spawn("target");
    one.color = {1, 0, 0, 1};
  });
  painter->point1->SetPosition({0.55f, 0.85f, -1});
  painter->point2->SetPosition({0.55f, 0.85f, 1});
  game.Step(0.1f);
  EXPECT_EQ(texture.At(5, 8).r, 0);
  painter->Drawing = true;
  game.Step(0.1f);
  EXPECT_EQ(texture.At(4, 8).r, 0);
  EXPECT_EQ(texture.At(5, 8).r, 255);
  EXPECT_EQ(texture.At(8, 9).r, 255);
  EXPECT_EQ(texture.At(9, 9).r, 0);
}

TEST(TestTween, StartsOneMoreInEachFrame) {
  TestRuntime game;
  auto* tweens = game.Spawn<TestScenes::TestTween>();
  game.Run(3.9);
  EXPECT_FALSE(game.HasLogged("Tweening"));
  game.Run(1);
  EXPECT_TRUE(game.HasLogged("Tweening #5 (247.5s) - Tween count $5"));
  tweens->KillAll();
  game.log.clear();
  game.Run(1);
  EXPECT_FALSE(game.HasLogged("Tweening"));
}

TEST(Watcher, TellsWhenTheLettersHadNoRoomLeft) {
  TestRuntime game;
  auto* font = Content::Current().Make<engine::Font>([](engine::Font& one) { one.SetName("strong"); });
  auto* watcher = game.Spawn<Watcher>([font](Watcher& one) { one.fonts = {font, font}; });
  Ear ear;
  watcher->ShouldRepaint.Add<&Ear::Hear>(&ear);
  const auto draw = [font](float size) {
    engine::Pictures::Current().Letter(font->MainFace(), 40, {size});
    return engine::Pictures::Current().Generation();
  };
  draw(1000);
  game.Step(0.1f);
  EXPECT_EQ(ear.heard, 0);
  for (float size = 1001; draw(size) == 0; ++size) ASSERT_LT(size, 1100);
  game.Run(0.3);
  EXPECT_EQ(ear.heard, 1);
  EXPECT_TRUE(game.HasLogged("strong:letters 2048x2048\nstrong:letters 2048x2048"));
}

TEST(DataCopier, LeavesAFileThatIsThere) {
  TestRuntime game;
  auto* text = Content::Current().Make<ScriptableString>([](ScriptableString& one) {
    one.SetName("seed.txt");
    one.SetValue("oak");
  });
  const auto copy = [&](bool force) {
    game.Spawn<TestScenes::DataCopier>([&](TestScenes::DataCopier& one) {
      one.text = text;
      one.force = force;
    });
    return engine::ReadFile(FileUtils::GetDocumentPath("seed.txt"));
  };
  EXPECT_EQ(copy(false), "oak");
  text->SetValue("pine");
  EXPECT_EQ(copy(false), "oak");
  EXPECT_EQ(copy(true), "pine");
}
