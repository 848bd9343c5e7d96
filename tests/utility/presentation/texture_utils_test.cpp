#include "utility/presentation/TextureUtils.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/TextureBlur.h"
#include "utility/presentation/TextureMask.h"
#include "utility/presentation/TextureRunner.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

constexpr Color32 kRedPixel{255, 0, 0, 255}, kNoPixel{0, 0, 0, 0};

std::vector<int> Reds(const Texture& texture) {
  std::vector<int> reds;
  for (const Color32 pixel : texture.Pixels()) reds.push_back(pixel.r);
  return reds;
}

}  // namespace

TEST(TextureUtils, TrimsScalesAndCopies) {
  TestRuntime game;
  Texture texture(10, 10);
  EXPECT_FALSE(TextureUtils::TrimTexture(texture));
  texture.Change()[2 + 3 * 10] = texture.Change()[5 + 7 * 10] = kRedPixel;
  const auto part = TextureUtils::TrimTexture(texture);
  ASSERT_EQ(glm::ivec2(part->Width(), part->Height()), glm::ivec2(4, 5));
  EXPECT_EQ(part->At(0, 0), kRedPixel);
  EXPECT_EQ(part->At(3, 4), kRedPixel);
  EXPECT_EQ(part->At(1, 1), kNoPixel);

  Texture halves(4, 4, kRedPixel);
  for (int i = 0; i < 8; ++i) halves.Change()[static_cast<std::size_t>(i)] = {0, 0, 255, 255};
  const auto small = TextureUtils::ScaleTextureContent(halves, 0.5f);
  EXPECT_EQ(small->At(0, 0), kNoPixel);
  EXPECT_EQ(small->At(2, 2), kRedPixel);
  EXPECT_EQ(small->At(2, 1), Color32(0, 0, 255, 255));
  const auto large = TextureUtils::ScaleTextureContent(halves, 2);
  EXPECT_EQ(large->At(0, 0), halves.At(1, 1));
  EXPECT_EQ(large->At(3, 3), kRedPixel);

  EXPECT_FALSE(TextureUtils::CloneTexture(nullptr));
  const auto copy = TextureUtils::CloneTexture(&halves, 0.5f);
  EXPECT_EQ(copy->Pixels(), halves.Pixels());
  EXPECT_EQ(TextureUtils::ClearTexture().At(0, 0), kNoPixel);
}

TEST(TextureUtils, DrawsSmallerPicturesWithoutDarkRims) {
  TestRuntime game;
  Texture texture(4, 2);
  texture.Change()[1] = texture.Change()[5] = kRedPixel;
  Texture small(2, 1);
  TextureUtils::DrawScaled(texture, small);
  EXPECT_EQ(small.At(0, 0), Color32(255, 0, 0, 128));
  EXPECT_EQ(small.At(1, 0), kNoPixel);
}

TEST(TextureBlur, DragsEachRowAsItGoes) {
  TestRuntime game;
  Texture row(3, 1, {0, 0, 0, 255});
  row.Change()[0].r = 60;
  row.Change()[2].r = 90;
  std::vector<Color32> pixels = row.Pixels();
  _TextureBlur::Blur(pixels, 3, 1, 2, true);
  row.Change() = pixels;
  // The first two get (60 + 0) / 2, then the last two (30 + 90 + 30) / 3.
  EXPECT_EQ(Reds(row), (std::vector{30, 50, 50}));
  Texture same(3, 2, {10, 20, 30, 40});
  _TextureBlur::FastBlur(same, 1, 3);
  EXPECT_EQ(same.At(2, 1), Color32(10, 20, 30, 40));
}

TEST(TextureMask, KnowsHowMuchOfItIsCovered) {
  TestRuntime game;
  TextureMask mask(4, 0.5f);
  EXPECT_EQ(mask.maskedRatio(), 0);
  EXPECT_FALSE(mask.isDone());
  mask.Modify(
      [&mask](TextureMask::Pixels& pixels) {
        for (int i = 0; i < 8; ++i) mask.Mask(pixels, i, 1, MaskOperation::Set);
      },
      true);
  EXPECT_EQ(mask.maskedRatio(), 0.5f);
  EXPECT_EQ(mask.doneRatio(), 1);
  EXPECT_TRUE(mask.isDone());
  EXPECT_EQ(mask.tex()->At(3, 1), TextureMask::MaskedColor);
  EXPECT_FALSE(mask.TryApply());

  const auto shift = [&mask](int i, float by) {
    mask.Modify([&](TextureMask::Pixels& pixels) { mask.Mask(pixels, i, by, MaskOperation::Shift); }, false);
  };
  mask.SetNonMaskable(9, 0.25f);
  for (int round = 0; round < 4; ++round) {
    shift(8, 0.3f);
    shift(9, 0.3f);
  }
  EXPECT_EQ(mask.GetMask(8), 1);
  EXPECT_EQ(mask.GetMask(9), 0.75f);
  shift(10, 0.5f);
  EXPECT_EQ(mask.tex()->At(2, 2), kNoPixel);
  EXPECT_TRUE(mask.TryApply());
  EXPECT_FALSE(mask.TryApply());
  EXPECT_EQ(mask.tex()->At(2, 2), Color32(127, 0, 0, 127));

  mask.Reset();
  EXPECT_EQ(mask.maskedCount(), 0);
  EXPECT_EQ(mask.tex()->At(0, 0), kNoPixel);
  EXPECT_TRUE(mask.TryApply());
  for (int i = 0; i < mask.length; ++i) mask.SetNonMaskable(i, 1);
  EXPECT_EQ(mask.maskedRatio(), 1);

  // No cell lies outside the picture.
  TextureMask narrow(10, 10, 500, 0);
  narrow.MaskAll(true);
  EXPECT_EQ(narrow.length, 100);
  EXPECT_EQ(narrow.maskedRatio(), 1);
  int i = 0;
  EXPECT_TRUE(narrow.GetIndexFloat(0.999f, 0.999f, i));
  EXPECT_EQ(i, 99);
  EXPECT_FALSE(narrow.GetIndexFloat(1, 0, i));
}

TEST(TextureRunner, MovesTheTextureOfItsRendererAlone) {
  TestRuntime game;
  Material water;
  water.SetTextureScale({4, 1});
  auto* renderer = game.Spawn<MeshRenderer>([&water](MeshRenderer& r) { r.SetSharedMaterial(&water); });
  auto* runner = renderer->Owner().Add<TextureRunner>([](TextureRunner& r) { r.speed = {0, 0}; });
  game.Run(1);
  EXPECT_TRUE(renderer->Properties().IsEmpty());
  runner->speed = {1, 0.5f};
  game.Run(2);
  EXPECT_TRUE(Near(renderer->Properties().GetVector(kTexturePlace), {4, 1, 2, 1}, 1e-4f));
  EXPECT_EQ(water.TextureOffset(), glm::vec2(0));

  runner->speed = {1e6f, 0};  // a few days in a moment
  game.Run(1);
  const float before = renderer->Properties().GetVector(kTexturePlace).z;
  runner->speed = {0.05f, 0};
  game.Run(2);
  EXPECT_NEAR(renderer->Properties().GetVector(kTexturePlace).z, before + 0.1f, 1e-4f);
}
