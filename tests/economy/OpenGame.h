#pragma once
#include "tests/content/TestGame.h"

/// The game as it stands open on a screen: all that belongs to the yard moves.
class OpenGame : public TestGame {
 public:
  explicit OpenGame(std::uint64_t seed, const TestSave* save = nullptr);

 protected:
  /// A second in which nobody touches it.
  void Pass();
  /// It is closed, and opened again after that time. What that has earned is still owed.
  void StayAway(int seconds);
};
