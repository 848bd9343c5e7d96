#pragma once
#include <nlohmann/json.hpp>
#include <string_view>

namespace Corvane::Server {

/// Throws when the text is no JSON, or nested deeper than anything that a server has to say. What is thrown
/// tells nothing of the text, so that it can be logged.
nlohmann::json ReadJson(std::string_view text);

}  // namespace Corvane::Server
