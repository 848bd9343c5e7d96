#pragma once
#include <optional>
#include <string>

#include "engine/time/DateTime.h"

/// What the command line asks for.
struct Options {
  bool help = false;
  bool headless = false;
  double seconds = 60;                    // of game time, without a window
  std::optional<engine::DateTime> clock;  // UTC, without a window
  double secondsLater = 0;                // than the end of the last game without one
  unsigned long seed = 0;                 // 0: another one each time
  std::string server;                     // whom to ask for timed events; empty: the game knows them
  std::string mailFile;                   // how letters reach the support; empty: none can be written
  std::string dataFolder;                 // empty: the desktop's place for it
  bool developer = false;                 // shows what only developers need
  bool verbose = false;                   // all of the log
  std::string picture;                    // a file for what would be seen at the end
  int width = 0, height = 0;              // of the window or picture, in pixels; 0: as it comes
};

/// False, with a line about it, when something in it cannot be understood.
bool ReadOptions(int count, char** arguments, Options& options);
const char* HelpText();
