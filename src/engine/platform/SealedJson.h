#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace engine {

/// An object as the text of a file, with a checksum that gives any damage away. Whoever edits the file takes
/// that out.
std::string SealedText(nlohmann::json object);
/// Null when the text is damaged.
nlohmann::json ReadSealed(const std::string& text);

}  // namespace engine
