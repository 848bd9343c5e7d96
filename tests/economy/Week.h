#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "tests/economy/Branch.h"
#include "tests/economy/Ledger.h"
#include "tests/economy/Office.h"
#include "tests/economy/OpenGame.h"
#include "tests/economy/Player.h"

/// How somebody plays. From the second day on he comes four times a day, for ten minutes.
struct Habits {
  const char* name;
  int firstStay;  // hours
  int videos;     // on each day
  bool triesOut;  // what each manager brings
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
  /// Somebody was hired, and so much gold came with him and without him.
  struct Hire {
    char name[32];
    int begin;
    double with, without;
  };

  std::array<Figures, kMoments.size()> figures;
  std::array<Reached, static_cast<std::size_t>(Goal::kCount)> goals;
  std::array<Incomes, kDays> incomes;  // in seconds of the income of their time
  std::array<double, kDays> gold;
  std::array<Wait, 200> waits;
  int waitCount;
  std::array<Hire, 40> hires;
  int hireCount;
  int played;                // seconds
  char openMissions[3][64];  // at the end
  double highestPrice, highestFigure;
  Part machines, species, managers, blueprints, factories, missions;
};

/// Somebody who has just got the yard, and plays it for a week.
class Week : public OpenGame {
 public:
  explicit Week(std::uint64_t seed);
  WeekRecord Live(const Habits& habits);

 private:
  void Stay(int seconds);
  void Leave(int until);
  void PlayEvent(int seconds);
  void SwitchTo(Corvane::Idle::World& world);
  void MoveIn();
  void Second();
  void Note();
  void NoteGoals();
  void NoteWait();
  void EndWait();
  WeekRecord::Figures Figures() const;
  void CountWhatIsLocked();
  void TryOut(const std::string& name, const std::function<void()>& hire);
  Branch<double> PlayOn(const std::function<void()>& begin);
  /// To whoever has asked with PLAY_LOG.
  void Say(const std::string& what) const;

  std::shared_ptr<Ledger> ledger_ = engine::Make<Ledger>(*main);
  Office office_{*main, *ledger_};
  std::optional<Player> yard_;
  std::vector<Branch<double>> trials_;  // of each hire: with him, and without
  bool isTrial_ = false;
  WeekRecord record_{};
  int now_ = 0, played_ = 0, purchases_ = 0, waited_ = 0, rung_ = 0;
  double lastPrice_ = 0;
  std::size_t moment_ = 0;
};
