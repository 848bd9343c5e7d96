#include <gtest/gtest.h>

#include <limits>

#include "engine/text/Format.h"
#include "model/values/SecuredComparison.h"
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredFloat.h"
#include "model/values/SecuredInt.h"
#include "model/values/SecuredLong.h"

namespace {

constexpr double kInfinity = std::numeric_limits<double>::infinity();
constexpr double kNaN = std::numeric_limits<double>::quiet_NaN();
constexpr std::int32_t kMax = std::numeric_limits<std::int32_t>::max();
constexpr std::int32_t kMin = std::numeric_limits<std::int32_t>::min();

struct UsualUnits {
  ~UsualUnits() { SecuredDouble::SetUnit(0); }
};

}  // namespace

TEST(SecuredDouble, IsScaledAndHasAUnitAsText) {
  const std::pair<double, const char*> cases[] = {
      {0, "0"},
      {-0.04, "0"},
      {0.05, "0.1"},
      {999.96, "1000"},
      {1000, "1k"},
      {1250, "1.3k"},
      {1249.9999, "1.2k"},
      {1450, "1.5k"},
      {1'260'000, "1.3m"},
      {-2'500'000, "-2.5m"},
      {999'999, "1000k"},
      {1e15, "1aa"},
      {3.2e15, "3.2aa"},
      {1e90, "1az"},
      {1e93, "1bb"},
      {1e168, "1cc"},
      {1.25e306, "1.3dz"},
      {std::numeric_limits<double>::max(), "179.8dz"},
      {kInfinity, "Infinity or NaN"},
      {-kInfinity, "Infinity or NaN"},
      {kNaN, "Infinity or NaN"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(SecuredDouble(value).ToString(), text) << value;
}

TEST(SecuredDouble, RoundsLikeTheGeneralFormatter) {
  for (int i = -99'999; i < 100'000; i += 7) {
    const double value = i / 100.0;
    ASSERT_EQ(SecuredDouble(value).ToString(), engine::ToText(value, "0.#")) << value;
  }
}

TEST(SecuredDouble, TakesItsFormatFromThePlaceItIsWrittenTo) {
  const SecuredDouble value = 1234.5678;
  EXPECT_EQ(engine::Format("{0}|{0:0.00}|{0:0.#}", value), "1.2345678k|1.23k|1.2k");
  EXPECT_EQ(engine::Format("{0:0.#}", value * 1000), "1.2m");
  EXPECT_EQ(engine::Format("{0:0.00}", SecuredDouble(kNaN)), "Infinity or NaN");
}

TEST(SecuredDouble, HasOtherUnitsToo) {
  const UsualUnits after;
  SecuredDouble::SetUnit(1);
  EXPECT_EQ(SecuredDouble(1500).ToString(), "1.5K");
  EXPECT_EQ(SecuredDouble(1.5e14).ToString(), "150T");
  EXPECT_EQ(SecuredDouble(1.5e16).ToString(), "1.5e16");
  EXPECT_EQ(SecuredDouble::FindUnit(kInfinity).name, "(VeryBIG)");
  SecuredDouble::SetUnit(2);
  EXPECT_EQ(SecuredDouble(1.5e16).ToString(), "15q");
  EXPECT_EQ(SecuredDouble(2e68).ToString(), "200Ce");
  EXPECT_EQ(SecuredDouble::FindUnit(1e69).name, "(VeryBIG)");
}

TEST(SecuredDouble, BecomesOtherNumbersWithinTheirLimits) {
  EXPECT_EQ(SecuredDouble(-2.9).AsInt(), -2);
  EXPECT_EQ(SecuredDouble(1e300).AsInt(), kMax);
  EXPECT_EQ(SecuredDouble(-1e300).AsLong(), std::numeric_limits<std::int64_t>::min());
  EXPECT_EQ(SecuredDouble(kNaN).AsLong(), 0);
  EXPECT_FALSE(SecuredDouble(0.3).True());
  EXPECT_TRUE(SecuredDouble(0.31).True());
  EXPECT_EQ(SecuredDouble(2.5).Round().Value(), 2);
  EXPECT_EQ(SecuredFloat(-1.5f).Round().Value(), -2);
}

TEST(SecuredNumbers, CompareWithNotANumberFirst) {
  EXPECT_EQ(SecuredDouble(kNaN).CompareTo(kNaN), 0);
  EXPECT_TRUE(SecuredDouble(kNaN).Equals(-kNaN));
  EXPECT_EQ(SecuredDouble(kNaN).GetHashCode(), SecuredDouble(-kNaN).GetHashCode());
  EXPECT_LT(SecuredDouble(kNaN).CompareTo(-kInfinity), 0);
  EXPECT_GT(SecuredDouble(-kInfinity).CompareTo(kNaN), 0);
  EXPECT_FALSE(SecuredDouble(1) < SecuredDouble(kNaN));
  EXPECT_LT(SecuredInt(1).CompareTo(SecuredLong(1LL << 40)), 0);
  EXPECT_GT(SecuredInt(3).CompareTo(2), 0);
}

TEST(SecuredNumbers, CompareWithWhateverAMemberHolds) {
  const engine::Value boxed(
      engine::StructValue{std::make_shared<SecuredInt>(3), &engine::TypeOf<SecuredInt>()});
  EXPECT_TRUE(Equals(SecuredInt(3), boxed));
  EXPECT_FALSE(Equals(SecuredLong(3), boxed));
  EXPECT_FALSE(Equals(SecuredInt(3), engine::Value(3)));
  EXPECT_GT(CompareTo(SecuredInt(3), engine::Value()), 0);
  EXPECT_LT(CompareTo(SecuredInt(3), engine::Value(5)), 0);
  EXPECT_THROW(CompareTo(SecuredInt(3), engine::Value("3")), std::invalid_argument);
}

TEST(SecuredNumbers, ClampAtTheLowerBoundFirst) {
  EXPECT_EQ(SecuredInt::Clamp(5, 10, 1), 10);
  EXPECT_EQ(SecuredInt::Clamp(12, 10, 1), 1);
  EXPECT_EQ(SecuredDouble::Clamp(0, 10, 1), 10);
  EXPECT_EQ(SecuredFloat::Clamp(5, 1, 10), 5);
  EXPECT_TRUE(std::isnan(SecuredDouble::Max(kNaN, 1).Value()));
  EXPECT_EQ(SecuredDouble::Min(kNaN, 1).Value(), 1);
}

TEST(SecuredNumbers, WholeOnesWrapAroundAndSurviveDivision) {
  EXPECT_EQ(SecuredInt(kMax) + 1, kMin);
  EXPECT_EQ(SecuredInt(kMin) / -1, kMin);
  EXPECT_EQ(SecuredInt(65536) * 65537, 65536);
  EXPECT_EQ(SecuredInt(7) / 0, 0);
  EXPECT_EQ(7 / SecuredInt(0), 0);
  EXPECT_EQ(SecuredLong(7) / SecuredInt(0), 0);
  EXPECT_EQ(SecuredInt(-7) / 2, -3);
  SecuredLong counter = std::numeric_limits<std::int64_t>::max();
  EXPECT_EQ(counter++, std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(--counter, std::numeric_limits<std::int64_t>::max());
}

TEST(SecuredNumbers, MixAndStayTheWiderOne) {
  const SecuredDouble price = 1500;
  static_assert(std::is_same_v<decltype(price * SecuredInt(2)), SecuredDouble>);
  static_assert(std::is_same_v<decltype(2 - price), SecuredDouble>);
  static_assert(std::is_same_v<decltype(SecuredFloat(1) / price), SecuredDouble>);
  static_assert(std::is_same_v<decltype(SecuredInt(1) * 0.5), double>);
  static_assert(!std::is_convertible_v<double, SecuredInt> &&
                !std::is_convertible_v<SecuredLong, SecuredInt>);
  static_assert(sizeof(SecuredDouble) == sizeof(double) && std::is_trivially_copyable_v<SecuredDouble>);
  EXPECT_EQ((price * SecuredInt(2)).ToString(), "3k");
  EXPECT_EQ(engine::Format("{0} {1} {2:0.0}", SecuredInt(5), SecuredLong(-6), SecuredFloat(0.25f)),
            "5 -6 0.3");
}
