/*
 * Writes textures as PNG and reads them back, feeds the decoder bytes it must refuse, and draws an
 * SVG into a small texture. Pixels are stored row by row from the lowest row up, while SVG counts
 * y downwards.
 */
#include "engine/render/Texture.h"

#include <gtest/gtest.h>

#include "engine/render/Sprite.h"
#include "engine/render/SvgImage.h"

using namespace engine;

TEST(Texture, ComesBackFromPng) {
  Texture texture(3, 2);
  texture.Change()[1] = {10, 20, 30, 40};     // the lowest row
  texture.Change()[5] = {200, 100, 50, 255};  // the upper right corner
  Texture read;
  ASSERT_TRUE(DecodeImage(EncodePng(texture), read));
  EXPECT_EQ(read.Width(), 3);
  EXPECT_EQ(read.Height(), 2);
  EXPECT_EQ(read.Pixels(), texture.Pixels());
}

TEST(Texture, RefusesBytesThatAreNoImage) {
  std::string png = EncodePng(Texture(8, 8));
  std::string huge = png;
  huge[18] = 1;  // 65,544 pixels wide
  for (const std::string& bytes : {std::string(), std::string("hello"), png.substr(0, 40), huge}) {
    // Holds known pixels beforehand, as a refused image must leave the texture unchanged.
    Texture texture(2, 1, {1, 2, 3, 4});
    EXPECT_FALSE(DecodeImage(bytes, texture));
    EXPECT_EQ(texture.Pixels(), std::vector<Color32>(2, {1, 2, 3, 4}));
  }
}

TEST(SvgImage, IsDrawnAtTheSizeOfTheTextureAndInItsStyle) {
  constexpr std::string_view kText = R"(<svg xmlns="http://www.w3.org/2000/svg" width="64" height="32">
    <rect width="32" height="16" fill="#ff0000" fill-opacity="0.5"/></svg>)";
  const SvgImage image(kText);
  EXPECT_EQ(image.Size(), glm::vec2(64, 32));
  Texture texture(4, 2);
  image.DrawTo(texture);
  // At 4 x 2 one pixel covers 16 x 16 units, so the rectangle fills the two left pixels of the
  // upper row; 0.5 * 255 rounds to 128.
  EXPECT_EQ(texture.At(0, 1), (Color32{255, 0, 0, 128}));  // the upper left quarter
  EXPECT_EQ(texture.At(3, 1), (Color32{0, 0, 0, 0}));
  EXPECT_EQ(texture.At(0, 0), (Color32{0, 0, 0, 0}));
  // A style sheet outranks the fill attribute, while the opacity stays.
  SvgImage(kText, "rect { fill: #0000ff }").DrawTo(texture);
  EXPECT_EQ(texture.At(0, 1), (Color32{0, 0, 255, 128}));
  EXPECT_THROW(SvgImage("no drawing"), std::runtime_error);
}
