#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Sends one datagram to a host of the IPv4 network and gives what it answers. It waits, so it belongs on a
/// thread of its own. Throws when there is no answer in time.
std::string AskByDatagram(const std::string& host, std::uint16_t port, std::string_view question,
                          int milliseconds);

}  // namespace engine
