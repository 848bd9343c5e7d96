#pragma once
#include <array>
#include <string>
#include <vector>

#include "tests/economy/PlayedGame.h"

/// How somebody plays. From the second day on he comes four times a day, for ten minutes.
struct Habits {
  const char* name;
  int firstStay;  // hours
  int videos;     // on each day
};

/// What players reach one after the other.
enum class Goal {
  Purchases,
  Order,
  Forest,
  Machine,
  Chest,
  Manager,
  Factory2,
  Site,
  House,
  Factory3,
  Factory4,
  Rung7,
  Rung10,
  kCount
};

/// What came of a week. It goes from one process to another.
struct WeekRecord {
  static constexpr int kDays = 7;
  static constexpr std::array kMoments{1, 24, 72, 168};  // hours after the start

  struct Figures {
    double income, price, gold;  // gold in a minute, for the last thing that he bought, and what he has
    int factory, machines, managers, missions, chests, houses, rung, diamonds, stars, medals;
  };
  struct Reached {
    int played = -1, passed = -1;  // seconds
  };
  struct Wait {
    int begin, length;  // seconds
  };
  struct Part {
    int has, all;
  };

  std::array<Figures, kMoments.size()> figures;
  std::array<Reached, static_cast<std::size_t>(Goal::kCount)> goals;
  std::array<Incomes, kDays> incomes;  // in seconds of the income of their time
  std::array<double, kDays> gold;
  std::array<Wait, 200> waits;
  int waitCount;
  int played;                // seconds
  char openMissions[3][64];  // at the end
  double highestPrice, highestFigure;
  Part machines, species, managers, blueprints, factories, missions;
};

/// Somebody who has just got the yard, and plays it for a week.
class Week : public PlayedGame {
 public:
  explicit Week(std::uint64_t seed);
  /// For so many days; 0: only the first stay.
  WeekRecord Live(const Habits& habits, int days);

 private:
  void Stay(int seconds);
  void Leave(int until);
  void PlayEvent(int seconds);
  void SwitchTo(Corvane::Idle::World& world);
  void Note();
  void NoteGoals();
  void NoteWait(int length);
  WeekRecord::Figures Figures() const;
  void CountWhatIsLocked();
  void OnPaid(const std::string& what, double price) override;
  void OnDone(const std::string& what) override { Say(what); }
  /// To whoever has asked with PLAY_LOG.
  void Say(const std::string& what) const;
  void SayFigures() const;

  WeekRecord record_{};
  int now_ = 0, purchases_ = 0, rung_ = 0;
  double lastPrice_ = 0;
  std::size_t moment_ = 0;
};
