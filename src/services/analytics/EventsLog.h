#pragma once
#include <string_view>

/// events.log in the data folder: what happens in the game, a line each with its time, for whoever plays on
/// this machine. Nothing of it leaves the machine. At 1 MB it begins anew.
namespace EventsLog {

inline constexpr const char* kFileName = "events.log";
void Write(std::string_view event);

}  // namespace EventsLog
