/*
 * Checks the number helpers, enum stepping, grid conversions and the two ways of sharing out an
 * amount. Cases with known answers fix the behavior at edges such as empty ranges, zero counts and
 * overflow. Random cases with fixed seeds check rules that have to hold for each input, such as
 * staying in range or sharing out the whole amount.
 */
#include "utility/core/MathUtils.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/base/Random.h"
#include "utility/core/Distribution.h"
#include "utility/core/EnumSteps.h"
#include "utility/core/RectPivot.h"

using namespace ElbrinExtra;  // NOLINT

TEST(MathUtils, WrapsAndReflects) {
  EXPECT_EQ(MathUtils::Repeat(-1, 5), 4);
  EXPECT_EQ(MathUtils::Repeat(7, 5), 2);
  // A count of 0 gives 0, where a plain remainder would divide by zero.
  EXPECT_EQ(MathUtils::Repeat(3, 0), 0);
  // The smallest int is one below the negated largest, so it wraps to the largest minus 1. Adding
  // or negating carelessly would overflow on the way.
  EXPECT_EQ(MathUtils::Repeat(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
            std::numeric_limits<int>::max() - 1);
  struct Case {
    double d, repeated, reflected;
  };
  // The range is 0 to 10. 13 repeats to 3 and reflects to 7, since it turns back at 10. Repeating
  // 10 gives the lower end, but repeating -10 gives the upper one.
  for (const Case c :
       {Case{25, 5, 5}, {15, 5, 5}, {-3, 7, 3}, {-10, 10, 0}, {10, 0, 10}, {0, 0, 0}, {13, 3, 7}}) {
    EXPECT_NEAR(MathUtils::Repeat(c.d, 0, 10), c.repeated, 1e-12) << c.d;
    EXPECT_NEAR(MathUtils::PingPong(c.d, 0, 10), c.reflected, 1e-12) << c.d;
  }
  EXPECT_EQ(MathUtils::Repeat(3.0, 2, 2), 2);
  // Up to 3 and back makes a period of 6, so 4 gives 2 and 7 gives 1.
  const std::pair<float, float> reflected[] = {{0, 0}, {3, 3}, {4, 2}, {6, 0}, {7, 1}, {-1, 1}};
  for (const auto& [value, result] : reflected) EXPECT_EQ(MathUtils::PingPong(value, 3), result) << value;
  EXPECT_EQ(MathUtils::PingPong(5.0f, 0), 0);
}

TEST(MathUtils, StaysInRangeForAnyNumber) {
  engine::Random random(3);
  for (int i = 0; i < 2000; ++i) {
    const int value = static_cast<int>(random.Next()), count = random.Range(1, 100);
    const int wrapped = MathUtils::Repeat(value, count);
    // The difference is taken in 64 bits because an int near its smallest value would overflow. It
    // has to be a whole multiple of count.
    ASSERT_TRUE(wrapped >= 0 && wrapped < count && (std::int64_t{value} - wrapped) % count == 0);
    // Near 2e9 neighboring floats are 128 apart, more than the whole range, so only the bounds are
    // checked, not the exact value.
    for (const float reach : {1e3f, 2e9f}) {
      const float reflected = MathUtils::PingPong(random.Range(-reach, reach), count);
      ASSERT_TRUE(reflected >= 0 && reflected <= static_cast<float>(count)) << reflected;
    }
  }
}

TEST(MathUtils, InterpolatesAndClamps) {
  EXPECT_EQ(MathUtils::Clamp(5, 10, 0), 0);  // the upper bound first
  EXPECT_EQ(MathUtils::Lerp(2, 4, 1.5), 4);
  EXPECT_EQ(MathUtils::LerpUnclamped(2, 4, 1.5), 5);
  // A range without length divides by zero: 1 / 0 is clamped to 1 and -1 / 0 to 0, but 0 / 0 stays
  // NaN.
  EXPECT_EQ(MathUtils::InverseLerp(2, 2, 3), 1);
  EXPECT_EQ(MathUtils::InverseLerp(2, 2, 1), 0);
  EXPECT_TRUE(std::isnan(MathUtils::InverseLerp(2, 2, 2)));
  // Three stops, both ends included, lie at 0, 5 and 10, and 4 is nearest to 5. 2.5 is halfway and
  // goes to 0. The range may also run downward, and 99 then stops at the end 10.
  EXPECT_EQ(MathUtils::StepSnap(0, 10, 4, 3), 5);
  EXPECT_EQ(MathUtils::StepSnap(0, 10, 2.5f, 3), 0);
  EXPECT_EQ(MathUtils::StepSnap(10, 0, 99, 3), 10);
  EXPECT_TRUE(std::isnan(MathUtils::StepSnap(0, 10, 4, 0)));
  EXPECT_EQ(MathUtils::GetNormalizedBellHeight(2, 0.25f), 1.5f);
}

TEST(MathUtils, RaisesToWholePowers) {
  EXPECT_EQ(MathUtils::PositiveIntPow(2, 3), 8);
  EXPECT_EQ(MathUtils::PositiveIntPow(-3, 5), -243);
  EXPECT_EQ(MathUtils::PositiveIntPow(1.5, 2), 2.25);
  EXPECT_EQ(MathUtils::PositiveIntPow(5.0f, 0), 1);
  EXPECT_EQ(MathUtils::PositiveIntPow(2, 33), 0);  // wrapped around
}

TEST(MathUtils, StepsThroughEnumerations) {
  // The values have gaps, so a shift has to move by place in the list and not by number.
  enum class Kind { A = 1, B = 5, C = 9 };
  const Kind kinds[] = {Kind::A, Kind::B, Kind::C};
  EXPECT_EQ(MathUtils::ShiftEnum(Kind::A, 1, false, kinds), Kind::B);
  EXPECT_EQ(MathUtils::ShiftEnum(Kind::C, 1, false, kinds), std::nullopt);
  EXPECT_EQ(MathUtils::ShiftEnum(Kind::C, 1, true, kinds), Kind::A);
  // Place 0 - 4 = -4 wraps to 2 in a list of three.
  EXPECT_EQ(MathUtils::ShiftEnum(Kind::A, -4, true, kinds), Kind::C);
  // A value that is not in the list has no place to start from, so even wrapping gives nothing.
  EXPECT_EQ(MathUtils::ShiftEnum(Kind(2), 1, true, kinds), std::nullopt);

  auto pivot = RectPivot::BotMid;
  // This form changes its argument and tells whether it moved. BotRight is the last, so the second
  // call leaves it alone.
  EXPECT_TRUE(MathUtils::ShiftEnum(pivot));
  EXPECT_FALSE(MathUtils::ShiftEnum(pivot));
  EXPECT_EQ(pivot, RectPivot::BotRight);
  EXPECT_EQ(MathUtils::GetNextEnum(pivot, true), RectPivot::TopLeft);
  EXPECT_EQ(MathUtils::GetPrevEnum(RectPivot::TopLeft, false), std::nullopt);
}

TEST(MathUtils, FitsCounts) {
  const float values[] = {2, 4, 4, 4, 5, 5, 7, 9};
  const MathUtils::Statistics statistics = MathUtils::CalculateBasicStatistics(values);
  EXPECT_EQ(statistics.mean, 5);
  // The squared differences add up to 32 and are divided by all 8 values, not by 7.
  EXPECT_EQ(statistics.variance, 4);
  EXPECT_EQ(statistics.stdDev, 2);
  EXPECT_THROW(MathUtils::CalculateBasicStatistics({}), std::invalid_argument);

  // Three parts of 33.3 fit between 20 and 40, so the default stands. Eight would be 12.5 each,
  // below 20, so the count drops to 100 / 20 = 5.
  const MathUtils::IdealCount three = MathUtils::CalculateIdealCount(100, 20, 40, 3);
  EXPECT_TRUE(three.count == 3 && three.isDefault);
  EXPECT_NEAR(three.size, 33.333f, 0.001f);
  const MathUtils::IdealCount five = MathUtils::CalculateIdealCount(100, 20, 40, 8);
  EXPECT_TRUE(five.count == 5 && five.size == 20 && !five.isDefault);

  EXPECT_EQ(MathUtils::CalculateIdealCount(10, 1, 2), glm::ivec2(4, 4));
  // 5 by 3 has 15 places for the 10 and a ratio of 1.67, between 1.5 and 2.
  EXPECT_EQ(MathUtils::CalculateIdealCount(10, 1.5f, 2), glm::ivec2(5, 3));
  EXPECT_EQ(MathUtils::CalculateIdealCount(1, 1, 2), glm::ivec2(1, 1));
  // Hardly a small grid has a ratio in so narrow a range; whatever comes back still needs room for
  // all 7.
  const glm::ivec2 impossible = MathUtils::CalculateIdealCount(7, 1.01f, 1.02f);
  EXPECT_GE(impossible.x * impossible.y, 7);
}

TEST(MathUtils, ConvertsGridPlaces) {
  EXPECT_EQ(MathUtils::IndexToCoords(10, 4), glm::ivec2(2, 2));
  // Division and remainder go toward zero, so a negative index keeps a negative x.
  EXPECT_EQ(MathUtils::IndexToCoords(-1, 4), glm::ivec2(-1, 0));
  EXPECT_EQ(MathUtils::IndexToCoords(5, 0), glm::ivec2(0, 0));
  EXPECT_EQ(MathUtils::CoordsToIndex({2, 2}, 4), 10);
  EXPECT_EQ(MathUtils::ScaleCoords({3, 1}, {4, 4}, {8, 8}), glm::ivec2(6, 2));
  EXPECT_EQ(MathUtils::ScaleCoords({3, 1}, {0, 4}, {8, 8}), glm::ivec2(0, 2));
  // Index 7 is (3, 1) in the 4 by 4 grid, which halves to (1, 0), index 1.
  EXPECT_EQ(MathUtils::ScaleIndex(7, {4, 4}, {2, 2}), 1);

  std::vector<std::array<int, 4>> cells;
  const engine::RectInt area{1, 2, 2, 2};
  // The callback gets the place in the grid and then the place within the area, with y running
  // fastest.
  MathUtils::Recoords2D2D(area, [&](int gx, int gy, int x, int y) { cells.push_back({gx, gy, x, y}); });
  EXPECT_EQ(cells, (std::vector<std::array<int, 4>>{{1, 2, 0, 0}, {1, 3, 0, 1}, {2, 2, 1, 0}, {2, 3, 1, 1}}));
  std::vector<std::pair<int, int>> indices;
  // The grid is 10 wide, so (1, 2) is 2 * 10 + 1 = 21. Inner indices use the area's own width of
  // 2.
  MathUtils::Recoords1D1D(10, area, [&](int grid, int inner) { indices.emplace_back(grid, inner); });
  EXPECT_EQ(indices, (std::vector<std::pair<int, int>>{{21, 0}, {31, 2}, {22, 1}, {32, 3}}));
}

TEST(MathUtils, MakesWholeNumbers) {
  struct Case {
    int type;
    float f;
    int result;
  };
  // Mode 0 rounds down, 1 up, and 2 to the nearest with halves to even. The last case has to stop
  // at the largest int, since converting a float out of range is undefined.
  for (const Case c : {Case{2, 2.5f, 2},
                       {2, 3.5f, 4},
                       {2, -2.5f, -2},
                       {0, -1.5f, -2},
                       {1, -1.5f, -1},
                       {7, -1.5f, -1},
                       {0, 1e30f, std::numeric_limits<int>::max()}}) {
    EXPECT_EQ(ToIntTypeExt::ToInt(ToIntType(c.type), c.f), c.result) << c.type << " " << c.f;
  }
  // The result does not fit into 32 bits.
  EXPECT_EQ(ToIntTypeExt::ToLong(ToIntType::Ceil, 1e10 + 0.25), 10'000'000'001);
}

TEST(Distribution, HandsOutUnitsInTurn) {
  const std::vector<std::string> names{"A", "B", "C"};
  // Units go round one at a time: A, B, C, then B and C, as A is full after one.
  const auto units =
      MathUtils::OrderedDistribute(names, 5, [](const std::string& s) { return s == "A" ? 1 : 9; });
  EXPECT_EQ(*units.Find("A"), 1);
  EXPECT_EQ(*units.Find("B"), 2);
  EXPECT_EQ(*units.Find("C"), 2);
  const auto capped = MathUtils::OrderedDistribute(names, 50, [](const std::string&) { return 3; });
  // With each limited to 3, most of the 50 units stay unassigned.
  EXPECT_EQ(*capped.Find("B"), 3);
  EXPECT_TRUE(MathUtils::OrderedDistribute(std::vector<int>(), 5).empty());
  EXPECT_THROW(MathUtils::OrderedDistribute(std::vector{1, 1}, 5), std::invalid_argument);
}

TEST(Distribution, RaisesTheLowestFirst) {
  OrderedMap<std::string, float> having;
  having["C"] = 10;
  having["A"] = 1;
  having["B"] = 3;
  struct Case {
    float amount, a, b, c;
  };
  // The amount lifts the lowest holdings to a common level. With 6, A rises from 1 to 5 and B from
  // 3 to 5, while C at 10 gets nothing. With 20 all three meet at 34 / 3 = 11.333.
  for (const Case c : {Case{6, 4, 2, 0}, {20, 10.333f, 8.333f, 1.333f}, {1, 1, 0, 0}, {2, 2, 0, 0}}) {
    const auto shares = MathUtils::EquityDistribute(c.amount, having);
    // The shares keep the order of insertion, not that of the keys.
    EXPECT_EQ(shares.begin()->first, "C");
    EXPECT_NEAR(*shares.Find("A"), c.a, 0.001f) << c.amount;
    EXPECT_NEAR(*shares.Find("B"), c.b, 0.001f) << c.amount;
    EXPECT_NEAR(*shares.Find("C"), c.c, 0.001f) << c.amount;
  }
  EXPECT_TRUE(MathUtils::EquityDistribute(0, having).empty());

  engine::Random random(5);
  for (int round = 0; round < 200; ++round) {
    OrderedMap<int, float> holdings;
    for (int i = random.Range(1, 12); i > 0; --i) holdings[i] = random.Range(0.0f, 20.0f);
    const float amount = random.Range(0.1f, 200.0f);
    float sum = 0;
    for (const auto& [key, share] : MathUtils::EquityDistribute(amount, holdings)) {
      ASSERT_GE(share, 0);
      sum += share;
    }
    // The tolerance grows with the amount because float rounding does too.
    ASSERT_NEAR(sum, amount, 0.001f * amount + 0.001f);
  }
}
