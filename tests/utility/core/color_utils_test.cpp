#include "utility/core/ColorUtils.h"

#include <gtest/gtest.h>

using engine::Color;
using namespace ElbrinExtra;
using namespace ElbrinExtra::ColorUtils;

namespace {

void ExpectNear(Color actual, Color expected) {
  EXPECT_NEAR(actual.r, expected.r, 1e-5);
  EXPECT_NEAR(actual.g, expected.g, 1e-5);
  EXPECT_NEAR(actual.b, expected.b, 1e-5);
  EXPECT_NEAR(actual.a, expected.a, 1e-5);
}

}  // namespace

TEST(ColorUtils, GoesToHueAndBack) {
  const std::pair<Color, glm::vec3> cases[] = {{{1, 0, 0}, {0, 1, 1}},
                                               {{1, 1, 0}, {1 / 6.0f, 1, 1}},
                                               {{0, 1, 0}, {2 / 6.0f, 1, 1}},
                                               {{0, 1, 1}, {3 / 6.0f, 1, 1}},
                                               {{0, 0, 1}, {4 / 6.0f, 1, 1}},
                                               {{1, 0, 1}, {5 / 6.0f, 1, 1}},
                                               {{0.5f, 0.5f, 0.5f}, {0, 0, 0.5f}},
                                               {{0.25f, 0.5f, 0.25f}, {2 / 6.0f, 0.5f, 0.5f}},
                                               {{0, 0, 0}, {0, 0, 0}}};
  for (const auto& [color, hsv] : cases) {
    const glm::vec3 found = GetHSVVector(color);
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(found[i], hsv[i], 1e-6);
    ExpectNear(FromHSVVector(hsv), color);
  }
  engine::Random random(7);
  for (int i = 0; i < 100; ++i) {
    const Color color = RandomColor(false, random);
    ExpectNear(FromHSVVector(GetHSVVector(color)), color);
  }
}

TEST(ColorUtils, ShiftWrapsAndOffsetStops) {
  const Color half{0.5f, 0, 0, 0.3f};
  ExpectNear(ShiftHSV(half, 0, 0, 0.5f), {0, 0, 0, 0.3f});
  ExpectNear(OffsetHSV(half, 0, 0, 0.7f), {1, 0, 0, 0.3f});
  ExpectNear(ShiftHSV(half, -1.0f / 3), {0, 0, 0.5f, 0.3f});
  ExpectNear(OffsetHSV(half, -1.0f / 3), half);
  ExpectNear(ShiftHSV(half), half);  // its saturation of 1 stays
}

TEST(ColorUtils, Blends) {
  const Color src{1, 0.5f, 0, 0.5f}, dst{0, 0.5f, 1, 0.75f};
  ExpectNear(Blend(src, dst, BlendFunc::Add), {1, 1, 1, 1.25f});
  ExpectNear(Blend(src, dst, BlendFunc::Multiply), {0, 0.25f, 0, 0.375f});
  ExpectNear(Blend(src, dst, BlendFunc::Halfway), {0.5f, 0.5f, 0.5f, 0.625f});
  ExpectNear(Blend(src, dst), {0.5f, 0.5f, 0.5f, 0.625f});
  ExpectNear(Blend(src, dst, BlendFunc::AlphaAdd), {0.5f, 0.5f, 0.5f, 1});
  ExpectNear(Blend(src, dst, BlendFunc{9}), src);
  ExpectNear(Invert(src), {0, 0.5f, 1, 0.5f});
}

TEST(ColorUtils, SpreadsAGradient) {
  const Color red{1, 0, 0, 0.5f}, green{0, 1, 0}, blue{0, 0, 1};
  const engine::Gradient gradient = MakeGradient({red, green, blue});
  EXPECT_EQ(gradient.colorKeys,
            (std::vector<engine::Gradient::ColorKey>{{red, 0}, {green, 0.5f}, {blue, 1}}));
  EXPECT_EQ(gradient.alphaKeys, (std::vector<engine::Gradient::AlphaKey>{{0.5f, 0}, {1, 0.5f}, {1, 1}}));
  EXPECT_EQ(MakeGradient(std::vector<Color>{red}).colorKeys.at(0).time, 0);
  EXPECT_EQ(MakeGradient(std::vector<Color>()), engine::Gradient());
}

TEST(ColorUtils, WritesTags) {
  EXPECT_EQ(ColoredText("Hi", niceBlue), "<color=#3399FFFF>Hi</color>");
  EXPECT_EQ(RichTextTag({2, -1, 0.5f, 0}), "#FF008000");
  EXPECT_TRUE(Compare({1, 2, 3, 4}, {1, 2, 3, 5}, false));
  EXPECT_FALSE(Compare({1, 2, 3, 4}, {1, 2, 3, 5}));
}
