#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace Corvane::DirectoryUtils {

// Everything below `root`, by name in ascending order, folder after folder. The pattern, with `*` and `?`,
// counts only for what stands directly in `root`. A root that is no folder is an error. Links are followed,
// but no folder is entered twice.

/// Without hidden files and those that end in .meta.
std::vector<std::filesystem::path> EnumerateFiles(const std::filesystem::path& root,
                                                  const std::string& searchPattern);
/// Each folder before what it holds.
std::vector<std::filesystem::path> EnumerateDirectories(const std::filesystem::path& root,
                                                        const std::string& searchPattern);

/// The folder of the path, the folder of that, and so on.
std::vector<std::filesystem::path> AncestorDirectories(const std::filesystem::path& path);
/// "a/b/c" without its first part is "b/c"; "/a" begins with an empty one.
std::string TrimBeginningPathComponents(std::string path, int parts);
/// Whether `other` is that folder or one above it.
bool IsInsideOf(const std::filesystem::path& path, const std::filesystem::path& other);

}  // namespace Corvane::DirectoryUtils
