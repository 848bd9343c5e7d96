#pragma once
#include <string>

#include "engine/time/DateTime.h"

namespace engine {

/// The whole of `text` as a day and a time of day, such as "2026-03-01T18:30". `time` stays as it was
/// otherwise.
bool ParseTime(const std::string& text, DateTime& time);

}  // namespace engine
