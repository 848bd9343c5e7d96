#pragma once
#include <stdlib.h>

#include <filesystem>
#include <string>

#include "engine/time/DateTime.h"

/// What a game has left on the disk, and when.
struct TestSave {
  TestSave(const std::filesystem::path& from, engine::DateTime now) : now(now) {
    std::string name = (std::filesystem::temp_directory_path() / "timbrex-save-XXXXXX").string();
    folder = mkdtemp(name.data());
    std::filesystem::copy(from, folder, std::filesystem::copy_options::recursive);
  }
  TestSave(const TestSave&) = delete;
  ~TestSave() {
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
  }
  std::filesystem::path folder;
  engine::DateTime now;
};
