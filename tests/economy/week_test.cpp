#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <numeric>

#include "tests/economy/Branch.h"
#include "tests/economy/Units.h"
#include "tests/economy/Week.h"

// Three players have the same yard for a week; `./test week` prints what they came to, and holds it against
// what a week must bring. PLAY_SEED gives them another chance, PLAY_DAYS fewer days (0: only the
// first stay). PLAY_LOG=first has this one play alone, and tells all that he does. What each of them has in
// the evening stays beside the build: `./run --data "build/game/week/first/day 4"` opens it, and PLAY_FROM=4
// has them go on with the next day.

namespace {

constexpr Habits kPlayers[]{{"first", 2, 6}, {"no videos", 2, 0}, {"all day", 16, 6}};

/// When the first player has to reach something, in seconds of play or since he began. People need a quarter
/// more time than he does.
struct Aim {
  Goal goal;
  const char *name, *when;
  bool isOfPlay;
  int earliest, latest;
};
constexpr Aim kAims[]{
    {Goal::Purchases, "three purchases", "3 min", true, 0, 3 * kMinute},
    {Goal::Order, "first order", "3 min", true, 0, 3 * kMinute},
    {Goal::Forest, "second forest", "10 min", true, 0, 10 * kMinute},
    {Goal::Machine, "second machine", "10 min", true, 0, 10 * kMinute},
    {Goal::Chest, "first chest", "10 min", true, 0, 10 * kMinute},
    {Goal::Manager, "first manager", "15 min", true, 0, 15 * kMinute},
    {Goal::Factory2, "second factory", "2 to 3 h of play", true, 90 * kMinute, 3 * kHour},
    {Goal::Site, "site of the workshop", "with it", true, 90 * kMinute, 3 * kHour},
    {Goal::House, "first house gone", "day 2", false, 0, 2 * kDay + 10 * kMinute},  // he comes at midnight
    {Goal::Factory3, "third factory", "day 2 to 4", false, kDay, 4 * kDay},
    {Goal::Rung7, "rung 7 of the event", "first event", false, 0, 4 * kDay},
    {Goal::Rung10, "rung 10", "perhaps", false, 0, 0},
    {Goal::Factory4, "fourth factory", "day 5 to 7", false, 4 * kDay, 7 * kDay},
};

std::string Time(int seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%d:%02d:%02d", seconds / kHour, seconds % kHour / kMinute,
                seconds % kMinute);
  return text;
}
std::string DayAndTime(int seconds) {
  return "day " + std::to_string(seconds / kDay + 1) + " " + Time(seconds % kDay);
}

const WeekRecord::Reached& When(const WeekRecord& record, Goal goal) {
  return record.goals[static_cast<std::size_t>(goal)];
}

void PrintFigures(const WeekRecord& record) {
  std::printf("%6s %9s %9s %9s %8s %8s %8s %8s %6s %6s %5s %8s %6s %6s\n", "after", "income/m", "a price",
              "gold", "factory", "machines", "managers", "missions", "chests", "houses", "rung", "diamonds",
              "stars", "medals");
  for (std::size_t i = 0; i < record.figures.size(); ++i) {
    const WeekRecord::Figures& one = record.figures[i];
    if (one.factory == 0) break;  // he has not played for so long
    const int hours = WeekRecord::kMoments[i];
    const std::string after = hours < 24 ? std::to_string(hours) + " h" : std::to_string(hours / 24) + " d";
    std::printf("%6s %9s %9s %9s %8d %8d %8d %8d %6d %6d %5d %8d %6d %6d\n", after.c_str(),
                Text(one.income).c_str(), Text(one.price).c_str(), Text(one.gold).c_str(), one.factory,
                one.machines, one.managers, one.missions, one.chests, one.houses, one.rung, one.diamonds,
                one.stars, one.medals);
  }
}

void PrintGoals(const WeekRecord& record) {
  std::printf("\n%-22s %-22s %-14s %s\n", "reached", "aim", "when", "after so much play");
  for (const Aim& aim : kAims) {
    const auto& when = When(record, aim.goal);
    const bool is = when.passed >= 0;
    std::printf("%-22s %-22s %-14s %s\n", aim.name, aim.when, is ? DayAndTime(when.passed).c_str() : "never",
                is ? Time(when.played).c_str() : "");
  }
}

void PrintSources(const WeekRecord& record) {
  std::printf("\n%6s %9s %9s", "", "earned", "minutes");
  for (const char* source : kSources) std::printf(" %9s", source);
  std::printf("  (gold, minutes of the income at its time, %% of these)\n");
  for (std::size_t day = 0; day < record.incomes.size(); ++day) {
    const Incomes& incomes = record.incomes[day];
    const double sum = Sum(incomes);
    if (sum <= 0) break;
    std::printf("day %2zu %9s %9.0f", day + 1, Text(record.gold[day]).c_str(), sum / kMinute);
    for (const double one : incomes) std::printf(" %9.1f", 100 * one / sum);
    std::printf("\n");
  }
}

std::vector<std::pair<const char*, WeekRecord::Part>> PartsOf(const WeekRecord& record) {
  return {{"machines", record.machines},     {"species", record.species},     {"managers", record.managers},
          {"blueprints", record.blueprints}, {"factories", record.factories}, {"missions", record.missions}};
}

bool IsFelt(const WeekRecord::Step& step) { return step.growth >= 0.1; }

/// Visits from the third day on.
std::vector<WeekRecord::Step> LaterVisits(const WeekRecord& record) {
  const auto begin = record.steps.begin();
  std::vector<WeekRecord::Step> visits(begin, begin + record.visitCount);
  std::erase_if(visits, [](const WeekRecord::Step& one) { return one.begin < 2 * kDay; });
  return visits;
}

void PrintSteps(const WeekRecord& record) {
  const auto visits = LaterVisits(record);
  std::printf("\n%td of %zu visits from day 3 on have a step that is felt:",
              std::ranges::count_if(visits, IsFelt), visits.size());
  for (const WeekRecord::Step& one : visits) {
    std::printf("\n  %s %4.0f %%  %s", DayAndTime(one.begin).c_str(), one.growth * 100, one.what);
  }
  std::printf("\nincome in the evening, and factory:");
  for (const auto& [income, factory] : record.evenings) {
    if (factory > 0) std::printf(" %s %d", Text(income).c_str(), factory);
  }
  for (int i = 0; i < record.moveCount; ++i) {
    const WeekRecord::Move& move = record.moves[static_cast<std::size_t>(i)];
    std::printf("\nmoves after %s in the yard, with %s a minute, and has them again %s",
                Time(move.moved).c_str(), Text(move.income).c_str(),
                move.back < 0 ? "never" : ("after " + Time(move.back - move.moved)).c_str());
  }
}

void PrintWaits(const WeekRecord& record) {
  const auto end = record.waits.begin() + record.waitCount;
  const int sum = std::accumulate(record.waits.begin(), end, 0,
                                  [](int sum, const WeekRecord::Wait& one) { return sum + one.length; });
  std::printf("\nwaits above two minutes: %d, which take %d of %d minutes of play", record.waitCount,
              sum / kMinute, record.played / kMinute);
  for (int i = 0; i < record.waitCount; ++i) {
    const WeekRecord::Wait& wait = record.waits[static_cast<std::size_t>(i)];
    std::printf("%s%s for %d s", i % 6 == 0 ? "\n  " : ", ", DayAndTime(wait.begin).c_str(), wait.length);
  }
}

void Print(const Habits& habits, const WeekRecord& record) {
  std::printf("\n==== %s: %d h at first, %d videos a day\n\n", habits.name, habits.firstStay, habits.videos);
  PrintFigures(record);
  PrintGoals(record);
  PrintSources(record);
  PrintSteps(record);
  PrintWaits(record);
  std::printf("\nhighest price %s, highest figure %s\nhas at the end:", Text(record.highestPrice).c_str(),
              Text(record.highestFigure).c_str());
  for (const auto& [name, part] : PartsOf(record)) std::printf(" %d of %d %s,", part.has, part.all, name);
  for (const char* mission : record.openMissions) {
    if (*mission) std::printf("\n  still has to: %s", mission);
  }
  std::printf("\n");
}

class DISABLED_Week : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    const char* alone = std::getenv("PLAY_LOG");
    const auto seed = static_cast<std::uint64_t>(FromSurroundings("PLAY_SEED", 1));
    std::vector<std::pair<const Habits*, Branch<WeekRecord>>> branches;
    for (const Habits& habits : kPlayers) {
      if (alone && habits.name != std::string_view(alone)) continue;
      branches.emplace_back(&habits,
                            [seed, &habits] { return std::vector{Week(seed, habits, evening).Live(days)}; });
    }
    for (auto& [habits, branch] : branches) {
      records.push_back(branch.Result().front());
      Print(*habits, records.back());
      std::printf("\n");
      std::fflush(stdout);  // the next one may take minutes more
    }
  }
  void SetUp() override {
    if (records.size() < std::size(kPlayers) || evening > 0 || days < WeekRecord::kDays) {
      GTEST_SKIP() << "that takes a week, and all three";
    }
  }
  static const WeekRecord& First() { return records[0]; }
  static const WeekRecord& WithoutVideos() { return records[1]; }
  static inline const int evening = FromSurroundings("PLAY_FROM", 0);
  static inline const int days =
      std::min(FromSurroundings("PLAY_DAYS", WeekRecord::kDays), WeekRecord::kDays);
  static inline std::vector<WeekRecord> records;
};

}  // namespace

TEST_F(DISABLED_Week, ReachesEachGoalInTime) {
  for (const Aim& aim : kAims) {
    if (aim.latest == 0) continue;
    const auto& when = When(First(), aim.goal);
    const int seconds = aim.isOfPlay ? when.played : when.passed;
    EXPECT_GE(seconds, aim.earliest) << aim.name;
    EXPECT_LE(seconds, aim.latest) << aim.name;
  }
  EXPECT_GE(First().managers.has, First().managers.all / 3);
}

TEST_F(DISABLED_Week, KeepsSomethingForLater) {
  for (const auto& [name, part] : PartsOf(First())) EXPECT_LT(part.has, part.all) << name;
}

TEST_F(DISABLED_Week, HasReadableNumbers) { EXPECT_LE(First().highestPrice, 1e15); }

TEST_F(DISABLED_Week, AlwaysHasSomethingToDo) {
  for (int i = 0; i < First().waitCount; ++i) {
    const WeekRecord::Wait& wait = First().waits[static_cast<std::size_t>(i)];
    EXPECT_LE(wait.length, 5 * kMinute) << DayAndTime(wait.begin);
  }
}

/// All that he reaches, they reach in at most half as much time again.
TEST_F(DISABLED_Week, NeedsNoVideos) {
  constexpr int kVisit = 10 * kMinute;
  for (const Aim& aim : kAims) {
    const int with = When(First(), aim.goal).played, without = When(WithoutVideos(), aim.goal).played;
    if (with < 0 || with * 3 / 2 > WithoutVideos().played) continue;
    EXPECT_GE(without, 0) << aim.name;
    EXPECT_LE(without, with * 3 / 2 + kVisit) << aim.name;
  }
}

/// On an average day.
TEST_F(DISABLED_Week, EarnsInManyWays) {
  const auto share = [](Source source) {
    double sum = 0;
    for (const Incomes& day : First().incomes) sum += day[static_cast<std::size_t>(source)] / Sum(day);
    return sum / WeekRecord::kDays;
  };
  const std::pair<const char*, double> shares[]{
      {"goods", share(Source::Goods)},       {"orders", share(Source::Orders) + share(Source::Houses)},
      {"absence", share(Source::Absence)},   {"missions", share(Source::Missions)},
      {"chests", share(Source::Chests)},     {"boosts", share(Source::Boosts)},
      {"investor", share(Source::Investor)},
  };
  for (const auto& [name, part] : shares) {
    EXPECT_GE(part, 0.03) << name;
    EXPECT_LE(part, 0.5) << name;
  }
}

/// Each visit has something that one feels, and no day passes in vain.
TEST_F(DISABLED_Week, BringsStepsThatAreFelt) {
  for (const WeekRecord* record : {&First(), &WithoutVideos()}) {
    const auto visits = LaterVisits(*record);
    EXPECT_GE(std::ranges::count_if(visits, IsFelt) * 10, std::ssize(visits) * 9);
    for (std::size_t day = 1; day < record->evenings.size(); ++day) {
      const auto &before = record->evenings[day - 1], &now = record->evenings[day];
      if (now.factory > before.factory) continue;
      EXPECT_GE(now.income, before.income * 1.5) << "day " << day + 1;
    }
  }
}

/// After the first two moves, and as their page has said. The third one has more to make up for.
TEST_F(DISABLED_Week, GivesBackTheOldIncomeWithinHalfAnHour) {
  for (const WeekRecord* record : {&First(), &WithoutVideos()}) {
    for (const WeekRecord::Move& move : {record->moves[0], record->moves[1]}) {
      EXPECT_GT(move.back, 0) << "after " << Time(move.moved);
      EXPECT_LE(move.back - move.moved, (move.promised + 5) * kMinute) << "after " << Time(move.moved);
      EXPECT_LE(move.back - move.moved, kHour / 2) << "after " << Time(move.moved);
    }
  }
}

TEST_F(DISABLED_Week, IsNotLivedByWhoStaysAway) {
  for (const WeekRecord& record : records) {
    for (std::size_t day = 0; day < record.incomes.size(); ++day) {
      const Incomes& incomes = record.incomes[day];
      EXPECT_LE(incomes[static_cast<std::size_t>(Source::Absence)], Sum(incomes) * 2 / 3)
          << "day " << day + 1;
    }
  }
}
