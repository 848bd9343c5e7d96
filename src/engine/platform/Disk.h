#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Files for those who have to know why something fails: it is thrown as a std::system_error.

/// The whole file; nothing when there is no such file.
std::optional<std::string> ReadIfThere(const std::filesystem::path& path);
/// Writes over what is there, and returns when it is on the disk.
void WriteThrough(const std::filesystem::path& path, std::string_view content);

}  // namespace engine
