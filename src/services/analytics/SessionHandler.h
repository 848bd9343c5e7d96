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
double Timer();         // seconds since it began, pauses included
double StartTs();       // when it began, in seconds of the device's clock
double LastActiveTs();  // when he paused last, or it began
double CurrentSeconds();
bool Started();
std::int64_t TimerMilliSeconds();

}  // namespace Corvane::SessionHandler
