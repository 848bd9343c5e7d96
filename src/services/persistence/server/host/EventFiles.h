#pragma once
#include <string>
#include <string_view>

#include "engine/time/DateTime.h"

/// The two files in which a host tells the game of timed events.
namespace Corvane::Server::EventFiles {

inline constexpr const char *kList = "events.json", *kChecksum = "events.sum";

/// What a file holds at that time (UTC). Empty for any other name.
std::string Read(std::string_view name, engine::DateTime now);

/// Proves that a list comes from somebody who knows the key that is inside game and server.
std::string Checksum(std::string_view list);

}  // namespace Corvane::Server::EventFiles
