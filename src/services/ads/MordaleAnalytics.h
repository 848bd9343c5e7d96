#pragma once
#include <string>
#include <string_view>

/// What the publisher keeps in his cloud for the game. Until there is a publisher, that is only where the
/// files with the timed events are: on the game's own server.
namespace MordaleAnalytics {

std::string ConfigValueForKey(std::string_view key, std::string_view defaultValue = {});

}  // namespace MordaleAnalytics
