#include "utility/runtime/TimeUtils.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/TimeInterval.h"
#include "utility/runtime/TimeManager.h"
#include "utility/runtime/UtcTimeUtils.h"

using ElbrinExtra::TimeInterval;
using engine::DateTime;
namespace LocalTime = ::TimeUtils;
namespace TimeManager = ElbrinExtra::TimeManager;
namespace UtcTime = ElbrinExtra::TimeUtils;

TEST(TimeUtils, CountsOnTheLocalClockFace) {
  TestSurroundings surroundings;
  surroundings.clock.SetUtc(DateTime::Of(1970, 1, 2, 22));
  surroundings.clock.SetOffset(engine::TimeSpan::FromSeconds(5400));
  EXPECT_EQ(LocalTime::CurrentSecondsUtc(), 46 * 3600);
  EXPECT_EQ(LocalTime::CurrentSeconds(), 46 * 3600 + 5400);
  EXPECT_EQ(LocalTime::TillMidnightTime().Value(), 1800);
  const DateTime now = LocalTime::TicksToDateTime(LocalTime::CurrentTicks());
  EXPECT_EQ(now, DateTime::Of(1970, 1, 2, 23, 30));
  EXPECT_EQ(LocalTime::Timestamp(now), LocalTime::CurrentSeconds());
  EXPECT_EQ(LocalTime::HourOffset(now), 1800);
  EXPECT_EQ(LocalTime::TimespanHours(LocalTime::SecondsToTicks(5400), 0), 1.5);
}

TEST(TimeUtils, WritesLengthsOfTime) {
  EXPECT_EQ(LocalTime::FormatTimeSpan(3725), "01:02:05");
  EXPECT_EQ(LocalTime::FormatTimeSpan(125.9), "02:05");
  EXPECT_EQ(LocalTime::FormatTimeSpan(90000), "01:00:00");
  EXPECT_EQ(LocalTime::FormatFullSimple(90061), "1d 01:01:01");
  EXPECT_EQ(LocalTime::FormatFullSimple(59.9996), "00:01:00");
  EXPECT_EQ(LocalTime::FormatFullFromEpoch(0), "00:00:00 01/01/0001");
  EXPECT_EQ(UtcTime::UnitsString(0), "");
  EXPECT_EQ(UtcTime::UnitsString(UtcTime::SecondToTick(86400 + 303)), "1d 5m");
  EXPECT_EQ(UtcTime::UnitsString(UtcTime::SecondToTick(90061), 4), "1d 1h 1m 1s");
  EXPECT_EQ(UtcTime::HoursDisplayTime(59.6), "00:00:60");
  EXPECT_EQ(UtcTime::HoursDisplayTime(360000), "100:00:00");
}

TEST(TimeUtils, TrimsDatesAndStopsTime) {
  TestSurroundings surroundings;
  const DateTime date = DateTime::Of(2026, 3, 4, 10, 17, 45, engine::DateKind::Local);
  const DateTime hour = UtcTime::Trim(date, TimeInterval::Hour.ticks);
  EXPECT_EQ(hour, DateTime::Of(2026, 3, 4, 10));
  EXPECT_EQ(hour.kind, engine::DateKind::Local);
  auto stopwatch = UtcTime::BeginStopwatch("start");
  surroundings.clock.Advance(0.25);
  EXPECT_EQ(stopwatch.StopAndPrint(), 250);
  EXPECT_EQ(surroundings.log,
            std::vector<std::string>{"<color=#808080FF>Stopwatch: </color>start took 250 ms"});
}

TEST(TimeManager, MakesOneScaleOfAllEntries) {
  TestRuntime game;
  const float step = engine::Time().physicsStep;
  TimeManager::Change(2);
  const auto half = TimeManager::Change(0.5f, -1, false, false, "menu");
  EXPECT_EQ(TimeManager::TimeScale(), 1);
  const auto alone = TimeManager::Change(3, -1, false, true);
  EXPECT_EQ(engine::Time().scale, 3);
  EXPECT_FLOAT_EQ(engine::Time().physicsStep, 3 * step);
  EXPECT_TRUE(TimeManager::FindTimeEntries("").empty());
  TimeManager::RemoveTimeEntry({alone});
  EXPECT_EQ(engine::Time().scale, 1);
  TimeManager::RemoveTimeEntries("menu");
  EXPECT_EQ(engine::Time().scale, 2);
}

TEST(TimeManager, RemovesEntriesOnceAndInTheirTime) {
  TestRuntime game;
  int removed = 0;
  TimeManager::Change(0, 1, true)->OnRemove([&] { ++removed; }).OnRemove([&] { removed += 10; }, true);
  EXPECT_GT(engine::Time().physicsStep, 0);
  game.Run(0.5);
  EXPECT_EQ(engine::Time().scale, 0);
  game.Run(0.6);
  EXPECT_EQ(engine::Time().scale, 1);
  EXPECT_EQ(removed, 11);
  const auto early = TimeManager::Change(2, 1);
  early->OnRemove([&] { ++removed; });
  TimeManager::RemoveTimeEntry({early});
  game.Run(2);
  EXPECT_EQ(removed, 12);
}
