#pragma once
#include <cstdint>
#include <string>

/// One stay of the player in the game. A pause of five minutes ends it.
namespace Corvane::SessionHandler {

inline constexpr double Threshold = 300;

void Start();
void OnApplicationPaused();
void OnApplicationResume();
void ReNewSession();

/// Empty before the start.
const std::string& ID();
double Timer();  // seconds since it began, pauses included
std::int64_t TimerMilliSeconds();

}  // namespace Corvane::SessionHandler
