#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>

#include "Places.h"
#include "engine/platform/Files.h"

/// The game's content in a folder of its own, where a test can change it.
struct ContentCopy {
  explicit ContentCopy(std::filesystem::path place) : folder(std::move(place)) {
    std::filesystem::copy(kContentFolder, folder, std::filesystem::copy_options::recursive);
  }

  void Write(const std::string& identity, std::string_view text) const {
    engine::WriteFile(folder / (identity + ".yaml"), text);
  }
  /// The first place that says `before` says `after`.
  void Change(const std::string& identity, std::string_view before, std::string_view after) const {
    std::string text = engine::ReadFile(folder / (identity + ".yaml")).value();
    const std::size_t at = text.find(before);
    if (at == std::string::npos) throw std::logic_error(identity + " does not say " + std::string(before));
    Write(identity, text.replace(at, before.size(), after));
  }

  std::filesystem::path folder;
};
