#include <gtest/gtest.h>

#include "utility/core/Axis.h"
#include "utility/core/RectPivot.h"
#include "utility/core/RectSplitter.h"
#include "utility/core/Side.h"

using namespace ElbrinExtra;  // NOLINT

TEST(Axis, FlagsChooseComponents) {
  const Axis xz = Axis::X | Axis::Z;
  EXPECT_TRUE(AxisUtils::IsAll(xz | Axis::Y) && AxisUtils::IsAll(Axis(-1)));
  EXPECT_FALSE(AxisUtils::IsAll(xz) || AxisUtils::IsAll(Axis(0)));
  EXPECT_TRUE(Axis2DUtils::IsAll(Axis2D::X | Axis2D::Y));
  EXPECT_EQ(AxisUtils::Separate(xz), (std::vector{Axis::X, Axis::Z}));
  EXPECT_EQ(AxisUtils::Dir(Axis::Z), glm::ivec3(0, 0, 1));
  EXPECT_EQ(AxisUtils::Dir(xz), glm::ivec3(0));
  EXPECT_EQ(AxisUtils::GetValue(xz, {1, 2, 3}), 0);
  EXPECT_EQ(AxisUtils::GetValue(Axis::Y, {1, 2, 3}), 2);
  glm::vec3 to(7, 8, 9);
  AxisUtils::TransferValue(xz, {1, 2, 3}, to);
  EXPECT_EQ(to, glm::vec3(1, 8, 3));
  AxisUtils::SetValue(Axis::X | Axis::Y, to, 5);
  EXPECT_EQ(to, glm::vec3(5, 5, 3));
}

TEST(Sides, AreFoundByDirection) {
  EXPECT_EQ(SideUtils::FromDir({2, -2}), Side::None);
  EXPECT_EQ(SideUtils::FromDir({1, -2}), Side::Bottom);
  EXPECT_EQ(Side3DUtils::FromDir({1, 1, 0}), Side3D::None);
  EXPECT_EQ(Side3DUtils::FromDir({-2, 1, 1}), Side3D::Left);
  EXPECT_EQ(Side3DUtils::FromDir({0, -0.5f, 0.1f}), Side3D::Bottom);
  EXPECT_TRUE(Side3DUtils::IsDir(Side3D::Top, {1, 1.1f, 0}));
  EXPECT_FALSE(Side3DUtils::IsDir(Side3D::Top, {1, 0.9f, 0}));
  EXPECT_TRUE(Side3DUtils::IsDir(Side3D::None, {1, 0, 0}));
  EXPECT_EQ(Side8Utils::FromDir({1, 2}), Side8::TopRight);
  EXPECT_EQ(Side8Utils::FromDir({0, 0}), Side8::Top);
  for (const Side3D side : Side3DUtils::AllSides) {
    EXPECT_EQ(Side3DUtils::FromDirExact(Side3DUtils::Dir(side)), side);
    EXPECT_EQ(Side3DUtils::Dir(Side3DUtils::Flip(side)), -Side3DUtils::Dir(side));
  }
  EXPECT_EQ(Side3DUtils::GetAxis(Side3D::Back), Axis::Z);
  EXPECT_EQ(Side3DUtils::GetAxisExact(Side3D::Back), Axis(0));
  EXPECT_EQ(Side3DUtils::GetAxisExact(Side3D::Front), Axis::Z);
}

TEST(Sides, Turn) {
  EXPECT_EQ(SideUtils::CCW(Side::Left), Side::Top);
  EXPECT_EQ(SideUtils::CW(Side::Top), Side::Left);
  EXPECT_EQ(SideUtils::Flip(Side::Right), Side::Left);
  EXPECT_EQ(SideUtils::Flip(Side::None), Side::None);
  EXPECT_EQ(Side8Utils::CW(Side8::TopLeft), Side8::Top);
  EXPECT_EQ(Side8Utils::CCW(Side8::Top), Side8::TopLeft);
  EXPECT_EQ(Side8Utils::CW(Side8(12)), Side8::None);
  EXPECT_EQ(Side3DUtils::XZCW(Side3D::Right), Side3D::Back);
  EXPECT_EQ(Side3DUtils::XZCW(Side3D::Top), Side3D::Top);
}

TEST(RectPivot, IsAPointOfTheRectangle) {
  const engine::Rect rect{10, 20, 4, 6};
  EXPECT_EQ(RectPivotsExt::RectPosition(RectPivot::TopRight, rect), glm::vec2(14, 26));
  EXPECT_EQ(RectPivotsExt::RectPosition(RectPivot::Center, rect), glm::vec2(12, 23));
  EXPECT_EQ(RectPivotsExt::NormalizedPosition(RectPivot(0)), glm::vec2(0.5f));
  const Side8 sides[] = {Side8::TopLeft, Side8::Top,        Side8::TopRight, Side8::Left,       Side8::None,
                         Side8::Right,   Side8::BottomLeft, Side8::Bottom,   Side8::BottomRight};
  for (const RectPivot pivot : RectPivotsExt::AllPivots) {
    EXPECT_EQ(RectPivotsExt::GetSide8(pivot), sides[static_cast<int>(pivot) - 1]);
  }
}

TEST(RectSplitter, CutsByWeight) {
  const engine::Rect rect{10, 20, 100, 40};
  const auto cells = RectSplitter(3, 5).Split(rect);
  ASSERT_EQ(cells.size(), 3u);
  EXPECT_EQ(cells[2], (engine::Rect{80, 20, 30, 40}));
  RectSplitter column(0, {1, 3});
  column.direction = RectSplitter::Direction::Vertical;
  EXPECT_EQ(column.Split(rect)[1], (engine::Rect{10, 30, 100, 30}));
  EXPECT_THROW(RectSplitter(0, 5).Split(rect), std::domain_error);
}
