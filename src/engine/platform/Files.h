#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The whole file, or nothing when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

/// Replaces the file as one step: a reader, or a crash at any moment, sees the old content or the new one.
/// Folders that are missing are made. False, with a log line, when it cannot be written; the old file is then
/// as it was.
bool WriteFile(const std::filesystem::path& path, std::string_view content);

/// Flushes a file, or a folder's list of names, to the disk.
bool FlushToDisk(const std::filesystem::path& path);

/// The files directly in a folder, by name in ascending order; empty when there is no such folder.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder);

/// Where the game keeps what it must remember. By default the desktop's place for a program's data.
const std::filesystem::path& DataFolder();
void SetDataFolder(std::filesystem::path folder);

}  // namespace engine
