#include "engine/platform/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <system_error>

#include "engine/object/Log.h"
#include "engine/platform/Disk.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

[[noreturn]] void FailAt(const fs::path& path) {
  throw std::system_error(errno, std::generic_category(), path.string());
}

/// An open file or folder. What fails is thrown.
class Descriptor {
 public:
  Descriptor(const fs::path& path, int flags)
      : path_(path), number_(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {
    if (number_ < 0) FailAt(path);
  }
  ~Descriptor() { ::close(number_); }
  Descriptor(const Descriptor&) = delete;

  std::string Read() const {
    std::string content;
    char part[65536];
    for (;;) {
      const ssize_t length = ::read(number_, part, sizeof part);
      if (length < 0 && errno == EINTR) continue;
      if (length < 0) FailAt(path_);
      if (length == 0) return content;
      content.append(part, static_cast<std::size_t>(length));
    }
  }
  void Write(std::string_view content) const {
    while (!content.empty()) {
      const ssize_t written = ::write(number_, content.data(), content.size());
      if (written < 0 && errno == EINTR) continue;
      if (written < 0) FailAt(path_);
      content.remove_prefix(static_cast<std::size_t>(written));
    }
  }
  void Flush() const {
    if (::fsync(number_) != 0) FailAt(path_);
  }

 private:
  const fs::path& path_;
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

std::optional<std::string> ReadIfThere(const fs::path& path) {
  try {
    return Descriptor(path, O_RDONLY).Read();
  } catch (const std::system_error& error) {
    if (error.code() == std::errc::no_such_file_or_directory) return {};
    throw;
  }
}

std::optional<std::string> ReadFile(const fs::path& path) {
  try {
    return ReadIfThere(path);
  } catch (const std::system_error&) {
    return {};
  }
}

void WriteThrough(const fs::path& path, std::string_view content) {
  const Descriptor file(path, O_WRONLY | O_CREAT | O_TRUNC);
  file.Write(content);
  file.Flush();
}

bool FlushToDisk(const fs::path& path) {
  try {
    Descriptor(path, O_RDONLY).Flush();
    return true;
  } catch (const std::system_error&) {
    return false;
  }
}

bool WriteFile(const fs::path& path, std::string_view content) {
  std::error_code ignored;
  fs::create_directories(path.parent_path(), ignored);
  fs::path fresh = path;
  fresh += ".new";
  try {
    WriteThrough(fresh, content);
    fs::rename(fresh, path);
    FlushToDisk(path.has_parent_path() ? path.parent_path() : ".");
    return true;
  } catch (const std::system_error& error) {
    LogError("cannot write " + path.string() + ": " + error.code().message());
    fs::remove(fresh, ignored);
    return false;
  }
}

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

/// Without a slash at its end, as the folders of its files are called.
void SetDataFolder(fs::path folder) {
  folder = folder.lexically_normal();
  TheDataFolder() = folder.has_filename() ? folder : folder.parent_path();
}

}  // namespace engine
