#include <gtest/gtest.h>

#include <limits>

#include "engine/time/Clock.h"

using namespace engine;

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(DateTime::Of(1, 1, 1).ticks, 0);
  EXPECT_EQ(DateTime::Of(1970, 1, 1).ticks, 621355968000000000);
  const DateTime date = DateTime::Of(2024, 2, 28, 23, 59, 59) + TimeSpan::FromSeconds(1);
  EXPECT_EQ(date.Month(), 2);
  EXPECT_EQ(date.Day(), 29);
  EXPECT_EQ(date.Hour(), 0);
  EXPECT_EQ(date.DayOfWeek(), 4);
  EXPECT_EQ(date.Date(), date);
  EXPECT_THROW(DateTime::Of(2023, 2, 29), std::out_of_range);
}

TEST(TimeSpan, IsMadeInWholeMilliseconds) {
  EXPECT_EQ(TimeSpan::FromSeconds(59.9996).Minutes(), 1);
  EXPECT_EQ(TimeSpan::FromMilliseconds(-1.5).ticks, -20'000);
  EXPECT_EQ(TimeSpan::FromSeconds(std::numeric_limits<double>::quiet_NaN()).ticks, 0);
  EXPECT_GT(TimeSpan::FromSeconds(1e300).ticks, 0);
}

TEST(ScriptedClock, MovesAllItsFacesTogether) {
  ScriptedClock clock(DateTime::Of(2026, 1, 1), TimeSpan::FromSeconds(3600));
  const ClockScope scope(clock);
  for (int i = 0; i < 30; ++i) clock.Advance(1 / 30.0);
  EXPECT_EQ(Clock::Current().UtcNow(), DateTime::Of(2026, 1, 1, 0, 0, 1));
  EXPECT_EQ(Clock::Current().LocalNow(), DateTime::Of(2026, 1, 1, 1, 0, 1));
  clock.SetUtc(DateTime::Of(2030, 1, 1));
  EXPECT_NEAR(clock.RealSeconds(), 1, 1e-9);
}

TEST(Clock, ReadsTheDevice) {
  const Clock& clock = Clock::Current();
  EXPECT_GT(clock.UtcNow().Year(), 2024);
  const double before = clock.RealSeconds();
  EXPECT_GE(clock.RealSeconds(), before);
  const double offset = (clock.LocalNow() - clock.UtcNow()).TotalSeconds();
  EXPECT_LE(std::abs(offset), 15 * 3600);
}
