#include "utility/core/Ranges.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <set>

using namespace ElbrinExtra;  // NOLINT

TEST(Ranges, KeepTheirEndsInTheOrderWritten) {
  const RangeFloat range{5, 2};
  EXPECT_EQ(range.Min(), 2);
  EXPECT_EQ(range.Max(), 5);
  EXPECT_EQ(range.Lerp(0), 5);
  EXPECT_EQ(range.Lerp(2), 2);
  EXPECT_EQ(range.Lerp(2, true), -1);
  EXPECT_EQ(range.Clamp(7), 5);
  EXPECT_EQ(range.ToString(), "5.00 - 2.00");
  EXPECT_EQ((RangeDouble{1, 3}).ToString(0), "1 - 3");
  EXPECT_EQ((RangeInteger{3, 1}).ToString(), "3 - 1");
  EXPECT_EQ((RangeInteger{10, 0}).Lerp(0), 10);
  EXPECT_EQ((RangeInteger{0, 10}).Lerp(0.25f), 2);
  EXPECT_EQ((RangeInteger{0, 10}).Lerp(0.75f), 8);
}

TEST(Ranges, WithoutLengthHaveNoPlaceWithin) {
  EXPECT_EQ((RangeFloat{2, 2}).InverseLerp(3), 0);
  EXPECT_TRUE(std::isinf((RangeFloat{2, 2}).InverseLerp(3, true)));
  EXPECT_EQ((RangeDouble{2, 2}).InverseLerp(3), 1);
  EXPECT_TRUE(std::isnan((RangeDouble{2, 2}).InverseLerp(2)));
}

TEST(Ranges, DrawFromAllThatTheyHold) {
  engine::Random random(1);
  std::set<int> seen;
  for (int i = 0; i < 100; ++i) {
    seen.insert(RangeInteger{3, 1}.Rnd(random));
    EXPECT_EQ((RangeInteger{5, 5}).Rnd(random), 5);
    const float drawn = RangeFloat{5, 2}.Rnd(random);
    EXPECT_TRUE(drawn >= 2 && drawn <= 5);
  }
  EXPECT_EQ(seen, (std::set{1, 2, 3}));
  constexpr int kLargest = std::numeric_limits<int>::max();
  seen.clear();
  for (int i = 0; i < 100; ++i) seen.insert(RangeInteger{kLargest - 1, kLargest}.Rnd(random));
  EXPECT_EQ(seen, (std::set{kLargest - 1, kLargest}));
}
