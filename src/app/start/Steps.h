#pragma once

/// How the game is played on when `passed` seconds have passed: in equal frames, of which the last is seen.
struct Steps {
  explicit Steps(double passed);

  int count;
  float seconds;  // of each
};
