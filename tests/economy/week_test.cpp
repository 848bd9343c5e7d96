#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <numeric>

#include "tests/economy/Branch.h"
#include "tests/economy/Week.h"

// Three players have the same yard for a week; `./test week` prints what they came to, and holds it against
// what a week must bring. PLAY_SEED gives them another chance, PLAY_LOG=first tells all that this one does.

namespace {

constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
constexpr Habits kPlayers[]{{"first", 2, 6}, {"no videos", 2, 0}, {"all day", 16, 6}};

struct Aim {
  Goal goal;
  const char* name;
  const char* aim;
  int latest;          // seconds
  bool isOfPlay;       // or of days
};
constexpr Aim kAims[]{
    {Goal::Purchases, "three purchases", "3 min", 3 * kMinute, true},
    {Goal::Order, "first order", "3 min", 3 * kMinute, true},
    {Goal::Forest, "second forest", "10 min", 10 * kMinute, true},
    {Goal::Machine, "second machine", "10 min", 10 * kMinute, true},
    {Goal::Chest, "first chest", "10 min", 10 * kMinute, true},
    {Goal::Manager, "first manager", "15 min", 15 * kMinute, true},
    {Goal::Factory2, "second factory", "2-3 h of play, day 1", kDay, false},
    {Goal::Site, "site of the workshop", "with it", kDay, false},
    {Goal::House, "first house gone", "day 2", 2 * kDay, false},
    {Goal::Factory3, "third factory", "after day 2", 4 * kDay, false},
    {Goal::Rung7, "rung 7 of the event", "first event", 5 * kDay, false},
    {Goal::Rung10, "rung 10", "-", 0, false},
    {Goal::Factory4, "fourth factory", "day 7", 7 * kDay, false},
};

std::string Text(double number) { return SecuredDouble(number).ToString("0.#"); }
std::string Time(int seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%d:%02d:%02d", seconds / kHour, seconds % kHour / kMinute, seconds % kMinute);
  return text;
}
std::string Moment(int seconds) { return "day " + std::to_string(seconds / kDay + 1) + " " + Time(seconds % kDay); }

const WeekRecord::Reached& When(const WeekRecord& record, Goal goal) {
  return record.goals[static_cast<std::size_t>(goal)];
}

void PrintFigures(const WeekRecord& record) {
  std::printf("%6s %9s %9s %9s %8s %8s %8s %8s %6s %6s %5s %8s %6s %6s\n", "after", "income/m", "a price", "gold",
              "factory", "machines", "managers", "missions", "chests", "houses", "rung", "diamonds", "stars", "medals");
  for (std::size_t i = 0; i < record.figures.size(); ++i) {
    const WeekRecord::Figures& one = record.figures[i];
    const int hours = WeekRecord::kMoments[i];
    const std::string after = hours < 24 ? std::to_string(hours) + " h" : std::to_string(hours / 24) + " d";
    std::printf("%6s %9s %9s %9s %8d %8d %8d %8d %6d %6d %5d %8d %6d %6d\n", after.c_str(), Text(one.income).c_str(),
                Text(one.price).c_str(), Text(one.gold).c_str(), one.factory, one.machines, one.managers, one.missions,
                one.chests, one.houses, one.rung, one.diamonds, one.stars, one.medals);
  }
}

void PrintGoals(const WeekRecord& record) {
  std::printf("\n%-22s %-22s %-14s %s\n", "reached", "aim", "when", "after so much play");
  for (const Aim& aim : kAims) {
    const auto& when = When(record, aim.goal);
    const bool is = when.passed >= 0;
    std::printf("%-22s %-22s %-14s %s\n", aim.name, aim.aim, is ? Moment(when.passed).c_str() : "never",
                is ? Time(when.played).c_str() : "");
  }
}

double Sum(const Incomes& incomes) { return std::accumulate(incomes.begin(), incomes.end(), 0.0); }

void PrintSources(const WeekRecord& record) {
  std::printf("\n%6s %9s", "", "earned");
  for (const char* source : kSources) std::printf(" %9s", source);
  std::printf("  (%%)\n");
  for (std::size_t day = 0; day < record.incomes.size(); ++day) {
    const Incomes& incomes = record.incomes[day];
    std::printf("day %2zu %9s", day + 1, Text(Sum(incomes)).c_str());
    for (const double one : incomes) std::printf(" %9.1f", 100 * one / Sum(incomes));
    std::printf("\n");
  }
}

void Print(const Habits& habits, const WeekRecord& record) {
  std::printf("\n==== %s: %d h at first, %d videos a day\n\n", habits.name, habits.firstStay, habits.videos);
  PrintFigures(record);
  PrintGoals(record);
  PrintSources(record);
  std::printf("\nwaits above two minutes:%s", record.waitCount == 0 ? " none" : "");
  for (int i = 0; i < record.waitCount; ++i) {
    const auto& wait = record.waits[static_cast<std::size_t>(i)];
    std::printf("%s%s for %d s", i % 6 == 0 ? "\n  " : ", ", Moment(wait.begin).c_str(), wait.length);
  }
  std::printf("\nhighest price %s, highest figure %s\nhas at the end:", Text(record.highestPrice).c_str(),
              Text(record.highestFigure).c_str());
  const std::pair<const char*, WeekRecord::Part> parts[]{
      {"machines", record.machines},     {"species", record.species},     {"managers", record.managers},
      {"blueprints", record.blueprints}, {"factories", record.factories}, {"missions", record.missions}};
  for (const auto& [name, part] : parts) std::printf(" %d of %d %s,", part.has, part.all, name);
  std::printf("\n");
}

class DISABLED_Week : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    const char* seed = std::getenv("PLAY_SEED");
    Week week(seed ? static_cast<std::uint64_t>(std::atoi(seed)) : 1);
    std::vector<Branch<WeekRecord>> branches;
    for (const Habits& habits : kPlayers) {
      branches.emplace_back([&week, &habits] { return std::vector{week.Live(habits)}; });
    }
    for (std::size_t i = 0; i < branches.size(); ++i) {
      records.push_back(branches[i].Result().front());
      Print(kPlayers[i], records.back());
    }
    std::printf("\n");
  }
  static const WeekRecord& First() { return records[0]; }
  static const WeekRecord& WithoutVideos() { return records[1]; }
  static inline std::vector<WeekRecord> records;
};

}  // namespace

TEST_F(DISABLED_Week, ReachesEachGoalInTime) {
  for (const Aim& aim : kAims) {
    if (aim.latest == 0) continue;
    const auto& when = When(First(), aim.goal);
    const int seconds = aim.isOfPlay ? when.played : when.passed;
    EXPECT_TRUE(seconds >= 0 && seconds <= aim.latest) << aim.name;
  }
}
