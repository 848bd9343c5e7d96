#include "utility/runtime/StorageUtils.h"

#include <algorithm>
#include <cstdlib>

#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "utility/runtime/DirectoryUtils.h"

namespace ElbrinExtra::StorageUtils {
namespace fs = std::filesystem;
namespace {

/// A folder that holds the user's home, or everything, is not the game's own. Takes a path without links.
bool IsOurs(const fs::path& folder) {
  const char* home = std::getenv("HOME");
  return !folder.empty() && folder != folder.root_path() &&
         !(home && *home && Corvane::DirectoryUtils::IsInsideOf(fs::weakly_canonical(home), folder));
}

}  // namespace

void ClearPersistentDataPath() {
  std::error_code error;
  const fs::path folder = fs::canonical(engine::DataFolder(), error);
  if (error) return;  // nothing was ever kept
  if (!IsOurs(folder)) {
    engine::LogError("This folder is not cleared, it holds more than the game's data: " + folder.string());
    return;
  }
  std::vector<fs::directory_entry> entries{fs::directory_iterator(folder), {}};
  // Folders first. A link counts as a file: what it leads to stays.
  const auto isFolder = [](const fs::directory_entry& entry) {
    return entry.symlink_status().type() == fs::file_type::directory;
  };
  std::sort(entries.begin(), entries.end());
  std::stable_partition(entries.begin(), entries.end(), isFolder);
  for (const fs::directory_entry& entry : entries) {
    fs::remove_all(entry.path());
    engine::LogInfo("Clear persistent: " + entry.path().string());
  }
}

}  // namespace ElbrinExtra::StorageUtils
