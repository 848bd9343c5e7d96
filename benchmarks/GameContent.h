#pragma once
#include <stdlib.h>

#include <cstdio>
#include <filesystem>
#include <string>

#include "Places.h"
#include "engine/content/Content.h"
#include "engine/object/Log.h"
#include "engine/platform/Files.h"

// What the benchmarks of the real game have around them.

/// While it lives, saves stand in an empty folder, and nothing is logged.
struct EmptySaves {
  EmptySaves() {
    std::string name = (std::filesystem::temp_directory_path() / "timbrex-bench-XXXXXX").string();
    folder = mkdtemp(name.data());
    engine::SetDataFolder(folder);
    engine::SetLogSink([](const engine::LogLine&) {});
  }
  ~EmptySaves() { std::filesystem::remove_all(folder); }
  EmptySaves(const EmptySaves&) = delete;

  std::filesystem::path folder;
};

/// Mistakes end the program: most often a folder of types is missing in the `uses` of its first lines.
inline engine::Content& LoadContent() {
  engine::Content& content = engine::Content::Current();
  if (!content.Load(kContentFolder)) {
    for (const std::string& error : content.Errors()) std::puts(error.c_str());
    std::exit(1);
  }
  return content;
}
