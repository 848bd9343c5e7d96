#include "engine/platform/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>

#include "engine/object/Log.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

/// An open file or folder.
class Descriptor {
 public:
  Descriptor(const fs::path& path, int flags) : number_(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
  ~Descriptor() {
    if (number_ >= 0) ::close(number_);
  }
  Descriptor(const Descriptor&) = delete;

  explicit operator bool() const { return number_ >= 0; }
  bool Write(std::string_view content) const {
    while (!content.empty()) {
      const ssize_t written = ::write(number_, content.data(), content.size());
      if (written < 0 && errno == EINTR) continue;
      if (written < 0) return false;
      content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
  }
  bool Flush() const { return ::fsync(number_) == 0; }

 private:
  int number_;
};

fs::path& TheDataFolder() {
  static fs::path folder;
  return folder;
}

fs::path DesktopsDataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && data[0] == '/') return fs::path(data) / "timbrex";
  const char* home = std::getenv("HOME");
  return fs::path(home && home[0] ? home : ".") / ".local/share/timbrex";
}

}  // namespace

std::optional<std::string> ReadFile(const fs::path& path) {
  std::error_code error;
  const auto size = fs::file_size(path, error);
  if (error) return {};
  std::string content(size, '\0');
  std::ifstream file(path, std::ios::binary);
  if (!file.read(content.data(), static_cast<std::streamsize>(size))) return {};
  return content;
}

bool WriteFile(const fs::path& path, std::string_view content) {
  std::error_code ignored;
  fs::create_directories(path.parent_path(), ignored);
  fs::path fresh = path;
  fresh += ".new";
  const bool written = [&] {
    const Descriptor file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
    return file && file.Write(content) && file.Flush();
  }();
  if (!written || std::rename(fresh.c_str(), path.c_str()) != 0) {
    LogError("cannot write " + path.string() + ": " + std::strerror(errno));
    fs::remove(fresh, ignored);
    return false;
  }
  FlushToDisk(path.has_parent_path() ? path.parent_path() : ".");
  return true;
}

bool FlushToDisk(const fs::path& path) { return Descriptor(path, O_RDONLY).Flush(); }

std::vector<fs::path> ListFiles(const fs::path& folder) {
  std::vector<fs::path> files;
  std::error_code error;
  for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
    std::error_code unreadable;
    if (at->is_regular_file(unreadable)) files.push_back(at->path());
  }
  std::sort(files.begin(), files.end());
  return files;
}

const fs::path& DataFolder() {
  fs::path& folder = TheDataFolder();
  if (folder.empty()) folder = DesktopsDataFolder();
  return folder;
}

void SetDataFolder(fs::path folder) { TheDataFolder() = std::move(folder); }

}  // namespace engine
