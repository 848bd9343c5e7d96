#pragma once
#include <string>

#include "model/values/SecuredDouble.h"

constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;  // in seconds of play

/// As players read it.
inline std::string Text(double number) { return SecuredDouble(number).ToString("0.#"); }
