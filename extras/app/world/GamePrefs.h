#pragma once
#include "utility/runtime/EventedPref.h"

/// What earlier versions have kept in the preferences.
struct GamePrefs {
  EventedPrefBool UserRated{"USER_RATED", false};
  EventedPrefInt LastPlayedLevel{"LEVEL_LAST_PLAYED", -1};
  EventedPrefInt LastFinishedLevel{"LEVEL_LAST_FINISHED", -1};
  EventedPrefInt Cash{"CASH", 0};
  EventedPrefInt ChestKeys{"CHEST_KEYS", 0};
};
