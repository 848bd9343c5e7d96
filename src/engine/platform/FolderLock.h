#pragma once
#include <filesystem>

namespace engine {

/// Keeps a folder for one game, as long as this lives. The system frees it when the game is killed.
class FolderLock {
 public:
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;

  /// Another game has it. Where there can be no lock at all, the log says so, and nobody has it.
  bool IsTaken() const { return isTaken_; }

 private:
  int file_ = -1, folder_ = -1;
  bool isTaken_ = false;
};

}  // namespace engine
