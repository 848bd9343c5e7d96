#include "utility/runtime/DirectoryUtils.h"

#include <fnmatch.h>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace Corvane::DirectoryUtils {
namespace fs = std::filesystem;
namespace {

bool Matches(const fs::path& path, const std::string& pattern) {
  std::string plain;  // brackets mean nothing here
  for (const char c : pattern) {
    if (c == '[' || c == '\\') plain += '\\';
    plain += c;
  }
  return fnmatch(plain.c_str(), path.filename().c_str(), 0) == 0;
}

/// Lists what one search has not listed yet.
class Search {
 public:
  explicit Search(const fs::path& root) {
    if (!fs::is_directory(root)) throw std::runtime_error(root.string() + " is not a valid directory");
  }

  void AddFiles(const fs::path& folder, const std::string& pattern) {
    const auto entries = Enter(folder);
    for (const fs::directory_entry& entry : entries) {
      const std::string name = entry.path().filename().string();
      if (!entry.is_directory() && !name.starts_with('.') && !name.ends_with(".meta") &&
          Matches(entry.path(), pattern)) {
        found.push_back(entry.path());
      }
    }
    for (const fs::directory_entry& entry : entries) {
      if (entry.is_directory()) AddFiles(entry.path(), "*");
    }
  }

  void AddDirectories(const fs::path& folder, const std::string& pattern) {
    for (const fs::directory_entry& entry : Enter(folder)) {
      if (!entry.is_directory() || !Matches(entry.path(), pattern)) continue;
      found.push_back(entry.path());
      AddDirectories(entry.path(), "*");
    }
  }

  std::vector<fs::path> found;

 private:
  std::vector<fs::directory_entry> Enter(const fs::path& folder) {
    if (!entered_.insert(fs::canonical(folder)).second) return {};
    std::vector<fs::directory_entry> entries{fs::directory_iterator(folder), {}};
    std::sort(entries.begin(), entries.end());
    return entries;
  }

  std::set<fs::path> entered_;
};

/// Without a separator at the end.
fs::path FullPath(const fs::path& path) {
  const fs::path full = fs::absolute(path).lexically_normal();
  return full.has_filename() ? full : full.parent_path();
}

}  // namespace

std::vector<fs::path> EnumerateFiles(const fs::path& root, const std::string& searchPattern) {
  Search search(root);
  search.AddFiles(root, searchPattern);
  return search.found;
}

std::vector<fs::path> EnumerateDirectories(const fs::path& root, const std::string& searchPattern) {
  Search search(root);
  search.AddDirectories(root, searchPattern);
  return search.found;
}

std::vector<fs::path> AncestorDirectories(const fs::path& path) {
  std::vector<fs::path> ancestors;
  fs::path below = path;
  for (fs::path at = path.parent_path(); !at.empty() && at != below; at = at.parent_path()) {
    ancestors.push_back(at);
    below = at;
  }
  return ancestors;
}

std::string TrimBeginningPathComponents(std::string path, int parts) {
  for (; parts > 0; --parts) {
    const std::size_t separator = path.find('/');
    if (separator == path.npos) return {};
    path.erase(0, separator + 1);
  }
  return path;
}

bool IsInsideOf(const fs::path& path, const fs::path& other) {
  const fs::path inner = FullPath(path), outer = FullPath(other);
  const auto ancestors = AncestorDirectories(inner);
  return inner == outer || std::find(ancestors.begin(), ancestors.end(), outer) != ancestors.end();
}

}  // namespace Corvane::DirectoryUtils
