#pragma once
#include <cstdint>
#include <filesystem>
#include <iosfwd>
#include <string_view>

/// Where the game keeps files of its own.
namespace FileUtils {

std::filesystem::path GetDocumentDirectory();
std::filesystem::path GetTemporaryDirectory();
std::filesystem::path GetDocumentPath(std::string_view filename);
std::filesystem::path GetTemporaryPath(std::string_view filename);

void CopyStream(std::istream& src, std::ostream& dst);
constexpr std::int64_t GetFreeDiskSpace() { return 0; }

}  // namespace FileUtils
